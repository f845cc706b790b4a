import { handoverKey } from '@/app/handover'

/** What a form hands over to the screen that shows its agreement. */
interface AgreementText {
  title?: string
  content?: string
}

const agreement = (key: string, link: string, defaultTitle: string) => ({
  key,
  handover: handoverKey<AgreementText>(key),
  link,
  defaultTitle,
})

export const buyAgreement = agreement('AcdanBuyAgree', 'acdan/buy/agree', '《用户资产购买服务协议》')
export const flashAgreement = agreement('AcdanShanDuiAgree', 'acdan/shandui/agree', '《用户资产闪兑服务协议》')

export type Agreement = typeof buyAgreement
