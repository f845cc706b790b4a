/** Checks of what a member types. Each returns the error message, or nothing; spaces around a text don't count. */
const check = (pattern: RegExp, message: string) => (text: string) => (pattern.test(text.trim()) ? '' : message)

export const validateMobile = check(/^1[3-9]\d{9}$/, '请输入正确手机号')
export const validateCode = check(/./, '请输入短信验证码')
export const validatePassword = check(/^.{6,12}$/, '请输入长度6-12位登录密码')
export const validateEmail = check(/^[^\s@]+@[^\s@]+\.[^\s@]+$/, '请输入正确电子邮箱')
export const validateInvite = check(/./, '请输入邀请码')

/** An amount has at most two decimals, and no extra zeros in front. */
export const isAmount = (text: string) => /^(0|[1-9]\d*)(\.\d{1,2})?$/.test(text)

/** Cards of the first generation bear 15 digits; later ones 17 and a check digit, which may be an X. */
export function validateIdCard(text: string) {
  const card = text.trim().toUpperCase()
  const sum = card
    .slice(0, 17)
    .split('')
    .reduce((sum, digit, n) => sum + Number(digit) * 2 ** (17 - n), 0)
  const isCard = /^\d{15}$/.test(card) || (/^\d{17}[\dX]$/.test(card) && card[17] === '10X98765432'[sum % 11])
  return isCard ? '' : '请输入正确身份证号'
}

/** A number as it is sent. A label shows it in groups; a copied one may also hold invisible marks or full-width digits. */
export const withoutBlanks = (text: string) => text.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')

/** The same for cards. A parcel's number may have dashes of its own. */
export const withoutGaps = (text: string) => withoutBlanks(text).replace(/-/g, '')
