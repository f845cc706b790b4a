/** Checks of what a member types. Each gives the words for what is wrong, or nothing; spaces around a text don't count. */
const check = (pattern: RegExp, fault: string) => (text: string) => (pattern.test(text.trim()) ? '' : fault)

export const mobileFault = check(/^1[3-9]\d{9}$/, '请输入正确手机号')
export const codeFault = check(/./, '请输入短信验证码')
export const passwordFault = check(/^.{6,12}$/, '请输入长度6-12位登录密码')
export const inviteFault = check(/./, '请输入邀请码')
