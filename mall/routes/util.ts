/*
 * Keeps uploaded pictures and signatures in memory, serves them, and hands out the mall's standing
 * texts. Both ways of storing end in `keep`, whose names begin with 'uploads/', and so fit the
 * path that the `uploads` route listens on.
 */
import { Hono } from 'hono'
import { done, type Routes } from '../reply.ts'

/**
 * By file name, without the 'uploads/' before it.
 */
const pictures = new Map<string, Blob>()

/** Uploaded pictures, kept while the mall runs. */
export const uploads = new Hono()

uploads.get('/app_upload/images/uploads/:name', async (c) => {
  const picture = pictures.get(c.req.param('name'))
  return picture ? c.body(await picture.arrayBuffer(), 200, { 'Content-Type': picture.type }) : c.notFound()
})

export function storeUpload(file: unknown, origin: string) {
  // A missing file or a plain text field is no `File` and is refused. `keep` needs a type that
  // begins with 'image/'.
  if (!(file instanceof File) || !file.type.startsWith('image/')) return { error: 1, msg: '请上传图片文件' }
  const filename = keep(file)
  return { error: 0, filename, url: `${origin}/app_upload/images/${filename}` }
}

/** Keeps a signature, which arrives as a data URL, and tells its address. */
export function storeSignature(image = '') {
  // Anything but a JPEG data URL leaves `data` undefined, and that is the result. The address has
  // no origin, unlike that of `storeUpload`.
  const [, data] = /^data:image\/jpeg;base64,(.+)$/.exec(image) ?? []
  return data && `/app_upload/images/${keep(new Blob([Buffer.from(data, 'base64')], { type: 'image/jpeg' }))}`
}

function keep(picture: Blob) {
  // Cuts off 'image/' to get the ending: 'image/png' gives 'png'. The random name keeps two
  // uploads of one picture apart.
  const name = `${crypto.randomUUID()}.${picture.type.slice(6)}`
  pictures.set(name, picture)
  return `uploads/${name}`
}

/**
 * Built once on loading, which works because `chapters` is a function declaration; as a `const`
 * further down it couldn't be called yet.
 */
const documents: Record<string, string> = {
  rfdetail: chapters('澜禾集市注册服务协议', [
    ['协议的范围', '本协议由您与澜禾集市共同缔结，适用于您注册、登录并使用澜禾集市所提供的各项服务。'],
    [
      '账户的注册与使用',
      '您应当使用本人的手机号码注册，并妥善保管登录密码与交易密码。因您保管不善造成的损失由您自行承担。',
    ],
    ['交易规则', '您在下单、转赠、兑换前应当仔细核对数量与费用。经交易密码确认的操作视为您本人的操作。'],
    ['资产说明', '仓单、积分、消费券与燃料的取得、释放与使用以各专区公示的规则为准。'],
    ['服务的变更与终止', '澜禾集市可以根据业务需要调整服务内容，并会提前在公告中告知。'],
    ['争议的解决', '因本协议产生的争议，双方应当友好协商；协商不成的，提交平台所在地人民法院处理。'],
  ]),
  policy: chapters('澜禾集市隐私政策', [
    ['我们收集的信息', '为向您提供服务，我们会收集您的手机号码、收货地址、订单信息以及实名认证所需的证件信息。'],
    ['我们如何使用信息', '上述信息仅用于完成交易、配送、售后与身份核验，不会用于未经您同意的其他用途。'],
    ['信息的保护', '我们采用加密传输与分级授权保护您的信息安全。'],
    ['您的权利', '您可以随时在用户设置中查看、更正个人信息，也可以申请注销账户。'],
  ]),
  logoff: chapters('账户注销须知', [
    ['注销的条件', '注销前请确认账户内没有未完成的订单、未处理的售后以及可用资产。'],
    ['注销的结果', '注销后账户无法恢复，账户内的资产与记录将一并清除。'],
  ]),
  auctioncontent: chapters('摘挂规则', [
    ['场次', '每日分场次开放，会员须在场次开放时间内摘取商品。'],
    ['交割', '摘取成功后请在规定时间内完成支付，逾期将自动取消。'],
  ]),
}

/**
 * Numbers the parts by their place, so moving or adding one renumbers the rest.
 */
function chapters(title: string, parts: [string, string][]) {
  const body = parts.map(([name, text], i) => `<h3>${i + 1}. ${name}</h3><p>${text}</p>`)
  return `<h2 style="text-align:center">${title}</h2>${body.join('')}`
}

/**
 * A `type` without a text gets an empty one, not a refusal.
 */
export const util: Routes = {
  otherdesc: ({ type }) => done({ list: documents[type!] ?? '' }),
}
