import {
  amount,
  amountOf,
  conversionRoutes,
  DAY,
  defineZone,
  done,
  formatDate,
  giftRoutes,
  now,
  nowMs,
  type Routes,
} from '../core/index.ts'

/** The price of an A receipt in cents: at the start, and on the last seven days. */
const initialPrice = 500
const prices = [528, 546, 539, 571, 588, 604, 620]
const price = prices.at(-1)!

/** Trading fees in percent. */
const [buyRatio, flashRatio] = [1, 3]

function agreement(verb: string, rule: string) {
  const content = `<h3>一、服务内容</h3><p>本协议适用于您在澜禾集市${verb}A仓单的全部行为。提交申请即表示您已阅读并同意本协议。</p>
<h3>二、价格与费用</h3><p>A仓单单价以提交申请时页面显示为准。${rule}</p>
<h3>三、申请的处理</h3><p>申请提交后不可撤回，处理结果可在${verb}明细中查看。</p>
<h3>四、风险提示</h3><p>A仓单价格可能上涨或下跌，请根据自身情况理性参与。</p>`
  return { title: `《用户资产${verb}服务协议》`, content }
}
const buyAgreement = agreement('购买', `每购买1个A仓单消耗1个权益值，并收取${buyRatio}%的交易手续费。`)
const flashAgreement = agreement('闪兑', `闪兑所得扣除${flashRatio}%的交易手续费后计入您的余额。`)

const routes: Routes = {
  'a_credit.a_credit_info': (_, { member }) =>
    done({
      a_credit_price: amount(price),
      a_credit: member && amountOf(member, 'a_credit'),
      equity_credit: member && amountOf(member, 'equity_credit'),
      origin_price: amount(initialPrice),
      price_list: prices.map((cents, n) => ({
        date: formatDate(nowMs() - (prices.length - 1 - n) * DAY).slice(5),
        price: amount(cents),
      })),
    }),

  ...conversionRoutes({
    preview: 'a_credit.buy_page',
    submit: 'a_credit.buy_submit',
    records: 'a_credit.buy_log',
    password: 'pay_pass',
    remark: '购买A仓单',
    quote(num, member) {
      const cost = Math.round((num * price) / 100)
      const fee = Math.ceil((cost * buyRatio) / 100)
      return {
        reply: {
          balance: amountOf(member, 'credit2'),
          a_credit: amountOf(member, 'a_credit'),
          equity_credit: amountOf(member, 'equity_credit'),
          rights_price: '1.00',
          a_credit_price: amount(price),
          ratio: buyRatio,
          credit2_buy_a_credit_title: buyAgreement.title,
          credit2_buy_a_credit_content: buyAgreement.content,
          pay_num: amount(cost),
          loss_equity_num: amount(num),
          fee_num: amount(fee),
          real_num: amount(cost + fee),
        },
        takes: { credit2: cost + fee, equity_credit: num },
        gives: { a_credit: num },
        row: {
          num: amount(num),
          values: amount(cost),
          fee: amount(fee),
          loss_equity_credit: amount(num),
          create_time: now(),
        },
      }
    },
  }),

  ...conversionRoutes({
    preview: 'a_credit.change_page',
    submit: 'a_credit.change_submit',
    records: 'a_credit.change_log',
    password: 'pay_pass',
    remark: '闪兑A仓单',
    quote(num, member) {
      const value = Math.round((num * price) / 100)
      const fee = Math.ceil((value * flashRatio) / 100)
      const figures = { a_credit_price: amount(price), real_num: amount(value - fee) }
      return {
        reply: {
          ...figures,
          a_credit: amountOf(member, 'a_credit'),
          ratio: flashRatio,
          a_credit_change_credit2_title: flashAgreement.title,
          a_credit_change_credit2_content: flashAgreement.content,
          fee_num: amount(fee),
        },
        takes: { a_credit: num },
        gives: { credit2: value - fee },
        row: { ...figures, num: amount(num), fee: amount(fee), create_time: now() },
      }
    },
  }),

  ...giftRoutes({
    credit: 'a_credit',
    preview: 'a_credit.transfer_page',
    submit: 'a_credit.transfer_submit',
    records: 'a_credit.transfer_log',
    password: 'pay_pass',
    feeRate: 0.02,
    reply: ({ balance, fee, total }) => ({ balance, fee_num: fee, real_num: total }),
  }),
}

export default defineZone({
  routes,
  samples: {
    'acdan/index': [{}, { member: '' }],
    'acdan/buy/agree': { storage: { AcdanBuyAgree: buyAgreement } },
    'acdan/shandui/agree': { storage: { AcdanShanDuiAgree: flashAgreement } },
  },
})
