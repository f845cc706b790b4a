/*
 * Follows a supplier from the application through its review into the back office, with its
 * stores, clerks, stock, orders, statistics and password. The member given to open decides where a
 * test starts: the applicant has a rejected application, the supplier already works in the back
 * office. Reviews end when advanceMall moves the mall's time on, after which the page has to ask
 * again. What was sent is read from the arrays of listen, and expected values are partly worked
 * out from data fetched from the mall beforehand.
 */
import type { Page } from '@playwright/test'
import {
  advanceMall,
  answer,
  askMall,
  button,
  doubleTap,
  drop,
  dropReply,
  enterTradePassword,
  expect,
  flush,
  holdUploads,
  listen,
  members,
  open,
  pickFiles,
  test,
  top,
} from '../support'
import { applicant, supplier } from './people'

const field = (page: Page, label: string) => top(page).getByRole('textbox', { name: label })
/**
 * Bound to the dialog because the same word also stands on the page behind it, as 添加库存 does on
 * each row of goods.
 */
const answerWith = (page: Page, word: string) =>
  page.getByRole('dialog').getByRole('button', { name: word, exact: true })

/**
 * Opens the map from the address field, takes the second place it lists and returns once the
 * browser is back on a supplier page, so callers can fill in further fields at once.
 */
async function pickPlace(page: Page) {
  await field(page, '营业地址').click()
  const map = top(page).frameLocator('iframe')
  await map.getByRole('radio').nth(1).click()
  await map.getByRole('button', { name: '选择该地点' }).click()
  await expect(page).toHaveURL(/supplier/)
}

// With the permission granted no browser prompt appears. The position lies in 福州市, the city that
// the saved store is expected to carry.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 26.0862, longitude: 119.2991 } })

test('where the server leaves out the state of an application, there is none yet', async ({ page }) => {
  // The cast lets null through where the type asks for a status.
  await answer(page, 'settled', { show_supply: 1 }, { status: null as never })
  await open(page, 'supplier/post', members.signed)
  await button(page, '申请入驻').click()
  await expect(button(page, '下一步')).toBeVisible()
})

test('a rejected application is corrected and sent again, and once approved leads to the back office', async ({
  page,
}) => {
  const sent = listen(page, 'settled.post')
  const finishUpload = await holdUploads(page)
  await open(page, 'supplier/post', applicant)
  // Read with the page's own cookies, hence after the member has been signed in by open. It keeps
  // the application as it was before the changes, to tell what must differ and what must be sent
  // back unchanged.
  const { list: before } = (await (await page.request.post('/app/index.php?r=settled')).json()).result
  await button(page, '申请入驻').click()
  await expect(top(page).getByText('营业执照照片不清晰')).toBeVisible()
  await button(page, '修改申请信息').click()

  await pickPlace(page)
  await expect(field(page, '营业地址')).not.toHaveValue(before.address)
  // The spaces must survive the visit to the agreement and are cut off only when the application
  // is sent, as 3楼301.
  await field(page, '门牌号').fill(' 3楼301 ')
  await top(page).getByText('《供应商入驻协议》').click()
  await expect(top(page).getByText('一、入驻条件')).toBeVisible()
  await page.goBack()
  await expect(field(page, '门牌号')).toHaveValue(' 3楼301 ')

  // Two quick taps may move only one step on. A second step would already try to send the
  // application.
  await doubleTap(button(page, '下一步'))
  await pickFiles(button(page, '上传公司营业执照'), 'licence.png')
  await button(page, '下一步').click()
  // Gives a premature request time to show up. The tap on 下一步 is not lost either: once the upload
  // ends, the application goes out without another one.
  await flush(page)
  expect(sent).toEqual([])
  await finishUpload('licence.png')
  await expect(top(page).getByText('资料上传成功，请等待审核')).toBeVisible()
  // The pattern has one entry, so a second request would fail it. Lists of pictures travel as JSON
  // text, and those that were not touched go back as they came.
  expect(sent).toMatchObject([
    {
      detailed: '3楼301',
      business_license: '["licence.png"]',
      sfz: JSON.stringify(before.sfz),
      quotation: JSON.stringify(before.quotation),
    },
  ])
  await button(page, '填写信息').click()
  await expect(button(page, '下一步')).toBeHidden()

  await advanceMall(page, 60_000)
  // The page behind must notice the approval by itself and pass on to the back office.
  await page.goBack()
  await expect(button(page, '闽侯有田茶业合作社')).toBeVisible()
  await expect(page).toHaveURL(/supplier\/index/)
})

test('a member is told why an application is not possible, or not yet', async ({ page }) => {
  await open(page, 'supplier/post', members.verified)
  await button(page, '申请入驻').click()
  await expect(page.getByRole('dialog')).toContainText('完成银行签约后即可申请入驻')

  await open(page, 'supplier/apply')
  await button(page, '入驻审核').click()
  await expect(page.getByText('请先提交申请')).toBeVisible()
  await button(page, '上传资质').click()
  await button(page, '下一步').click()
  await expect(page.getByRole('alert').getByText('请填写供应商名称')).toBeVisible()
  // The name belongs to the first step, so the failed check has to lead back there from the
  // uploads.
  await expect(field(page, '供应商名称')).toBeVisible()

  await answer(page, 'settled', { statusname: '入驻通道已关闭' }, { status: -1 })
  await page.reload()
  await expect(top(page).locator('.error-panel')).toContainText('入驻通道已关闭')
})

test('changed base information is locked during its review, and comes back with the reason of a rejection', async ({
  page,
}) => {
  await open(page, 'supplier/index', supplier)
  await button(page, '基础信息').click()
  // Waits for the stored name, since data that arrives after the typing could overwrite it.
  await expect(field(page, '供应商名称')).toHaveValue(/澜禾鲜生/)
  await field(page, '供应商名称').fill('测试商行')
  await button(page, '提交').click()
  await expect(button(page, '审核中')).toBeDisabled()
  await advanceMall(page, 60_000)
  await page.reload()
  await expect(top(page).getByText('审核驳回原因：供应商名称须与营业执照一致')).toBeVisible()
  await expect(button(page, '提交')).toBeEnabled()
})

test('a new store is saved once and offered for a new clerk; a batch disables two clerks', async ({ page }) => {
  const saved = listen(page, 'settled.store_edit')
  await open(page, 'supplier/index', supplier)
  await button(page, '门店管理').click()
  await button(page, '+ 添加门店').click()
  await pickFiles(button(page, '门店logo'), 'store.png')
  await pickPlace(page)
  for (const [label, text] of Object.entries({
    门店名称: '西湖店',
    营业时间: '全天',
    联系人: '小何',
    联系电话: '0591-1',
    门店简介: '新店',
  }))
    await field(page, label).fill(text)
  await doubleTap(button(page, '编辑提交'))
  const store = top(page).locator('article', { hasText: '西湖店' })
  // The button names the present state and opens the choice of the other, so after 禁用 is chosen it
  // reads 禁用.
  await store.getByRole('button', { name: '启用' }).click()
  await answerWith(page, '禁用').click()
  await expect(store.getByRole('button', { name: '禁用' })).toBeVisible()
  // An empty id asks for a new store. The single entry shows that the double tap saved it once,
  // and the logo is already the address of the uploaded picture.
  expect(saved).toMatchObject([{ id: '', city: '福州市', logo: expect.stringMatching(/^http/) }])

  await page.goBack()
  await button(page, '员工管理').click()
  await button(page, '新增员工').click()
  await pickFiles(button(page, '员工头像'), 'face.png')
  await field(page, '姓名').fill('小林')
  await field(page, '电话').fill('13900000001')
  for (const [label, choice] of [
    ['身份', '核销员'],
    ['门店', '西湖店'],
  ] as const) {
    await top(page).getByPlaceholder(`请选择${label}`).click()
    await top(page).getByRole('radio', { name: choice }).click()
  }
  await button(page, '编辑提交').click()
  const clerks = top(page).locator('article')
  await expect(clerks.first()).toContainText(/小林-13900000001.*核销员.*西湖店/)

  const switched = listen(page, 'settled.saler_status')
  await button(page, '管理').click()
  // Each clerk's own button can carry the same word, and the one for the batch comes after them.
  // With nobody ticked it only gives a hint: the one entry in switched belongs to the later tap.
  await button(page, '禁用').last().click()
  await expect(page.getByText('请选择员工', { exact: true })).toBeVisible()
  // The lower clerk is ticked first, and both ids still go out in one request.
  for (const n of [1, 0]) await clerks.nth(n).getByRole('checkbox').click()
  await button(page, '禁用').last().click()
  await expect(page.getByText('确认将选中员工禁用？')).toBeVisible()
  await answerWith(page, '禁用').click()
  for (const n of [0, 1]) await expect(clerks.nth(n).getByRole('button', { name: '禁用' })).toBeVisible()
  await expect(top(page).getByRole('checkbox', { checked: true })).toHaveCount(0)
  expect(switched).toEqual([{ ids: '101,1', status: '0' }])
})

test('added stock shows, also where the reply was lost, and goods go off the shelf', async ({ page }) => {
  const added = listen(page, 'settled.stock_edit')
  await open(page, 'supplier/goods/index', supplier)
  const { list } = await askMall(page, 'settled.stock_list', { type: 0, status: 0 })
  // Goods without options have one stock figure, to which the typed number can simply be added.
  const goods = list.find((row: { hasoption: number }) => !row.hasoption)
  const row = top(page).locator('section', { hasText: goods.title })
  const quantity = page.getByPlaceholder('请输入添加库存数量')

  await row.getByRole('button', { name: '添加库存' }).click()
  await quantity.fill('1.5')
  await answerWith(page, '添加库存').click()
  await expect(page.getByText('数量必须为整数')).toBeVisible()
  await quantity.fill('007')
  await doubleTap(answerWith(page, '添加库存'))
  // With 50 in stock, 007 must give 57, though it is sent just as typed. The refused 1.5 and the
  // second tap leave no entry in added.
  await expect(row).toContainText(`库存：${goods.total + 7}`)
  expect(added).toEqual([{ id: String(goods.id), total: '007' }])

  // The mall adds the 3 but its reply is lost, so the row has to fetch the stock anew. It then
  // stands 10 above the start, 7 and 3 together.
  await dropReply(page, 'settled.stock_edit')
  await row.getByRole('button', { name: '添加库存' }).click()
  await quantity.fill('3')
  await answerWith(page, '添加库存').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await expect(row).toContainText(`库存：${goods.total + 10}`)

  await row.getByRole('button', { name: '商品下架' }).click()
  await expect(page.getByRole('dialog').filter({ hasText: '确认下架该商品？' })).toContainText(goods.title)
  await answerWith(page, '下架').click()
  await expect(row).toBeHidden()
  await top(page).getByRole('tab', { name: '仓库中' }).click()
  await expect(row.getByRole('button')).toHaveText(['商品上架'])
})

test('orders are asked for by the marked tab, and statistics by the filter only on 搜索 or a tab', async ({ page }) => {
  const orders = listen(page, 'settled.order_list')
  await open(page, 'supplier/order/index', supplier)
  for (const name of ['退换货', '核销商品']) await top(page).getByRole('tab', { name }).click()
  await expect(top(page).getByRole('tab', { name: '待使用' })).toHaveAttribute('aria-selected', 'true')
  // 0/1 comes from opening the page and 0/4 from 退换货. 核销商品 changes the type and falls back to the
  // first status, which gives 1/1 and not 1/4.
  await expect.poll(() => orders.map(({ type, status }) => `${type}/${status}`)).toEqual(['0/1', '0/4', '1/1'])

  const asked = listen(page, 'settled.store_data')
  await open(page, 'supplier/store/data')
  await expect(
    top(page)
      .getByText(/^总交易额：\d+\.\d\d/)
      .first(),
  ).toBeVisible()
  await button(page, '筛选').click()
  await button(page, '门店列表').click()
  await top(page).getByRole('radio', { name: '东街口店' }).click()
  await top(page).getByRole('tab', { name: '核销统计' }).click()
  for (const name of ['搜索', '重置']) await button(page, name).click()
  // Opening asks with 0/, and picking store 11 asks for nothing. The tab then sends 1/11, 搜索
  // repeats it, and 重置 clears the store and sends 1/.
  await expect.poll(() => asked.map(({ type, storeid }) => `${type}/${storeid}`)).toEqual(['0/', '1/11', '1/11', '1/'])
})

test('the back-office password shows and is reset only with the trade password, which is asked for each time', async ({
  page,
}) => {
  const sent = listen(page, 'settled.pwd_operate')
  const newPassword = page.getByPlaceholder('请输入新的后台登录密码')
  await open(page, 'supplier/admin', supplier)
  await button(page, '查看').click()
  await enterTradePassword(page, '111111')
  await expect(page.getByText('交易密码错误')).toBeVisible()

  // Five characters are refused and the next round starts from 重置 again, with the trade password
  // asked for anew and an empty field in place of the refused text.
  for (const [password, outcome] of [
    ['short', '至少6位'],
    [' new-secret ', '重置提交成功'],
  ]) {
    await button(page, '重置').click()
    await enterTradePassword(page)
    await expect(newPassword).toHaveValue('')
    await newPassword.fill(password!)
    await expect(top(page).getByText('*******')).toBeVisible()
    await button(page, '确认重置').click()
    await expect(page.getByText(outcome!)).toBeVisible()
  }
  // Only the last request counts here, as earlier ones are recorded too. The spaces around the new
  // password are gone.
  expect(sent.at(-1)).toEqual({ type: '2', pay_pass: '123456', pwd: 'new-secret' })

  await button(page, '查看').click()
  await enterTradePassword(page)
  await expect(top(page).getByText('new-secret')).toBeVisible()
  await button(page, '隐藏').click()
  await expect(top(page).getByText('new-secret')).toBeHidden()
})

// The taps lead from the typed field to the sending. The application has two steps and needs 下一步
// twice, and the last tap is the one that sends, so it alone is repeated.
for (const { screen, member, route, taps, underReview } of [
  {
    screen: 'supplier/apply',
    member: applicant,
    route: 'settled.post',
    taps: ['下一步', '下一步'],
    underReview: '请等待审核',
  },
  { screen: 'supplier/edit', member: supplier, route: 'settled.audit_submit', taps: ['提交'], underReview: '审核中' },
])
  test(`without a reply, ${screen} keeps what was typed, and the next tap shows the review of what has arrived`, async ({
    page,
  }) => {
    const sent = listen(page, route)
    await open(page, screen, member)
    if (member === applicant) await button(page, '修改申请信息').click()
    await field(page, '联系人').fill('郑小满')

    await drop(page, route, 1)
    for (const tap of taps) await button(page, tap).click()
    await expect(page.getByText('请先核对是否已经成功')).toBeVisible()

    // The first request never reached the mall, while this one does and only its reply is missing.
    // The third tap therefore meets a review that has already begun.
    await dropReply(page, route, 1)
    await button(page, taps.at(-1)!).click()
    await expect.poll(() => sent.length).toBe(2)
    // The failed reply has to be dealt with before the next tap, which could otherwise fall into
    // the request still running.
    await flush(page)
    await button(page, taps.at(-1)!).click()
    await expect(top(page).getByText(underReview)).toBeVisible()
    // Three requests with the same name show that neither loss threw away what was typed.
    expect(sent.map(({ realname }) => realname)).toEqual(['郑小满', '郑小满', '郑小满'])
  })
