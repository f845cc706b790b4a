import { tellFuelGift, tellGift } from './gifts.ts'
import { daysAgo, log, move, type Member } from './member.ts'
import { amount } from './money.ts'

/** How each asset comes and goes, over and over: what happened, and how much in hundredths. */
const habits: Record<string, [remark: string, amount: number][]> = {
  credit2: [
    ['入金', 100000],
    ['商城购物，订单SC20261103184520887431', -12900],
    ['出金', -50000],
    ['入金', 30000],
    ['订单退款', 5990],
    ['出金', -20000],
    ['摘挂退回', 36000],
    ['手续费支出', -300],
    ['挂单冻结', -36000],
    ['修正金额', 1],
  ],
  fuel: [
    ['仓单兑换燃料', 1250],
    ['燃料释放', 860],
    ['参与团购消耗', -300],
  ],
  credit1: [
    ['T仓单提货', -400],
    ['E仓单转换', 500],
    ['购物赠送T仓单', 800],
    ['兑换燃料', -150],
  ],
  expense_credit: [
    ['兑换为E仓单', -1500],
    ['消费积分释放', 1200],
    ['E购订单赠送消费积分', 3680],
    ['活动核对，无变动', 0],
  ],
  e_credit: [
    ['E购订单赠送E仓单', 1280],
    ['消费积分兑换', 1500],
    ['转换为T仓单', -500],
  ],
  l_e_credit: [
    ['购物锁仓', 960],
    ['划转E仓单', -240],
  ],
  f_e_credit: [
    ['活动赠送，存入冻结库', 450],
    ['锁仓库划转', 240],
    ['兑出至岑衡所', -360],
  ],
  f_expense_credit: [
    ['dezo订单赠送T积分', 680],
    ['T积分释放', 320],
    ['兑换为T仓单', -400],
  ],
  frozen_e_credit: [
    ['购物赠送，待释放', 320],
    ['活动加赠，待释放', 150],
  ],
  frozen_l_e_credit: [['锁仓中，待释放', 260]],
  frozen_f_e_credit: [['活动加赠，待释放', 140]],
  frozen_credit1: [['购物赠送，待释放', 120]],
  frozen_f_expense_credit: [['dezo订单赠送，待释放', 180]],
  green_credit: [
    ['解锁绿色积分', 2400],
    ['兑换区购物抵扣', -1880],
  ],
  contribution: [
    ['摘挂成交奖励', 560],
    ['团队贡献奖励', 1280],
    ['预约场次消耗', -300],
  ],
  a_credit: [
    ['购买A仓单', 1000],
    ['闪兑A仓单', -300],
  ],
  equity_credit: [
    ['拼购获得权益值', 2000],
    ['购买A仓单消耗', -1000],
  ],
  tihuoquan: [
    ['购物赠送提货券', 2500],
    ['兑换区购物抵扣', -1880],
  ],
}

/** What members got once and have kept. */
const presents = { credit_xfj: 30_000, pack_credit: 1888, frozen_credit2: 36_000 }

/** Gives a member a past: each list has rows of every kind, and more than one page of them. */
export function live(member: Member, friend: Member) {
  for (const [credit, amount] of Object.entries(presents)) move(member, credit, amount, '新年活动赠送', daysAgo(91))
  for (let day = 90; day > 0; day--) {
    const at = daysAgo(day + (day % 7) / 9)
    for (const [credit, all] of Object.entries(habits)) {
      const [remark, num] = all[day % all.length]!
      move(member, credit, num, remark, at)
    }
    if (day > 45) continue
    convert(member, day, at)
    release(member, day, at)
    const [giver, receiver] = day % 3 ? [member, friend] : [friend, member]
    give(giver, receiver, day, at)
  }
}

/** A past that is only long. */
export function keepBooks(member: Member, entries: number) {
  for (let n = entries; n > 0; n--)
    move(member, 'fuel', n % 3 ? 1250 : -300, `第${n}笔${n % 3 ? '释放' : '消耗'}`, daysAgo(n / 6))
}

function convert(member: Member, day: number, at: string) {
  const num = 100 * (1 + (day % 9))
  const fee = amount(num * 3)
  log(member, 'e_shop.expense_to_e_list', {
    change_num: amount(num * 100),
    remark: '消费积分按1:1兑换E仓单',
    fee_price_all: fee,
    create_time: at,
  })
  log(member, 'member.e_credit_to_credit1_list', {
    walletprice: '12.50',
    num: amount(num * 100),
    credit1_num: amount(num * 97),
    fee_sum: fee,
    createtime: at,
  })
  log(member, 'auction.fuel.to_fuel_list', {
    type: day % 5 ? 'credit1' : 'e_credit',
    walletprice: '8.80',
    num: amount(num * 100),
    credit_activate: day % 2 ? '0.00' : amount(num * 10),
    fuel: amount(num * 250),
    createtime: at,
  })
  log(member, 'a_credit.buy_log', {
    num: `${num}`,
    values: amount(num * 620),
    fee,
    loss_equity_credit: amount(num * 100),
    create_time: at,
  })
  log(member, 'a_credit.change_log', {
    a_credit_price: '6.20',
    num: amount(num * 50),
    fee,
    real_num: amount(num * 307),
    create_time: at,
  })
  log(member, 'member.fuel.credit1_to_fuel_log', {
    type: 'fuel',
    remark: 'T仓单兑换燃料',
    date: at,
    price: amount(num * 25),
  })
  log(member, 'member.send_hxq_stock_log', {
    type: day % 4 ? 2 : 1,
    remark: day % 4 ? 'T仓单兑出至岑衡所' : '岑衡所兑入T仓单',
    createtime: at,
    num: amount(day % 4 ? -num * 20 : num * 30),
  })
  log(member, 'gather.fuel.fuel_free_log_list', {
    order_sn: day % 6 ? `JC${20260000 + day}` : '',
    remark: '燃料解仓释放',
    send_time: at,
    send_amount: amount(num * 5),
    amount: amount(num * 150),
  })
}

/** One release order of each asset, and what has been paid of it. */
function release(member: Member, day: number, at: string) {
  const status = day > 30 ? 1 : day % 11 ? 0 : 4
  const payments = day > 30 ? 30 : Math.min(day, 28)
  for (const credit_type of ['expense_credit', 'fuel', 'contribution']) {
    const id = `${member.mid}${credit_type.length}${100 + day}`
    const each = 100 * (5 + (day % 7))
    const left = each * (30 - payments)
    const wallet = credit_type === 'expense_credit' && member.wallets[day % member.wallets.length]
    const lots = wallet ? [{ id: wallet.id, num: left }] : []
    if (left) move(member, `frozen_${credit_type}`, left, '购物赠送，待释放', at, lots)
    log(member, 'auction.release.release_log_list', {
      id,
      order_sn: `SF2026${id.padStart(8, '0')}`,
      credit_type,
      from_type: day % 2 ? 2 : [9, 3, 1][day % 3],
      status,
      status_text: { 0: '释放中', 1: '已结束', 4: '已停止' }[status],
      ...(wallet && {
        walletsn: wallet.walletsn,
        walletprice: amount(wallet.price),
        change_green_credit: day % 4 ? '0.00' : amount(each),
      }),
      amount: amount(each * 30),
      amount_has: amount(each * payments),
      amount_left: amount(left),
      remark: day % 5 ? '购物赠送，每日释放' : '活动加赠，<b>双倍</b>释放',
      create_time: at,
    })
    for (let paid = 0; paid < payments; paid++)
      log(member, 'auction.release.release_detail_list', {
        release_log_id: id,
        amount: amount(each),
        remark: paid % 10 ? '每日释放' : '',
        create_time: daysAgo(day - paid),
      })
  }
}

/** A gift of each asset, as both sides find it in their records. */
function give(giver: Member, receiver: Member, day: number, at: string) {
  const num = amount(100 * (2 + (day % 8)))
  const fee = day % 2 ? '0.00' : '1.50'
  const remark = day % 4 ? '' : '生日快乐'
  for (const bestow_type of ['credit1', 'expense_credit'])
    tellGift(
      giver,
      receiver,
      {
        bestow_type,
        all_num: num,
        bestow_num: num,
        gain_num: num,
        price: '12.50',
        gain_price: '8.80',
        loss_credit_activate_num: fee,
        loss_bestow_type_num: fee,
        fee,
        remark,
      },
      at,
    )
  tellFuelGift(giver, receiver, { num, fee_num: fee, remark }, at)
  for (const member of [giver, receiver])
    log(member, 'a_credit.transfer_log', {
      transfer_type: member === giver ? 1 : 2,
      is_dec_user: member === giver,
      mobile: giver.mobile,
      gain_mobile: receiver.mobile,
      num,
      fee_num: fee,
      real_num: num,
      create_time: at,
    })
}
