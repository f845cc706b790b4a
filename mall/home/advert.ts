/*
 * Shows the transfer risk notice and takes the member's signature for it. The image is stored
 * first, and its address then comes back with the submission.
 */
import { defineZone, done, forMembers, refuse, storeSignature } from '../core/index.ts'

/** An advert that asks for a signature. */
export const riskNotice = {
  id: 3,
  image: '',
  content: '<h3>转赠风险告知书</h3><p>您的转赠功能已暂停，请阅读并签署告知书。</p>',
  is_close: 1,
  words: '去签名',
  link: '',
  type: 1,
}

const routes = forMembers({
  ads_detail: ({ id }) =>
    Number(id) === riskNotice.id
      ? done({
          ads: {
            name: '转赠风险告知书',
            content:
              '<p>尊敬的会员：</p><p>您的账户近期存在异常转赠，转赠功能已暂停。为保护您的资产，请阅读并签署本告知书：</p><p>1. 请勿将资产转赠给陌生人；</p><p>2. 平台工作人员不会向您索要交易密码；</p><p>3. 签署后，客服将在三个工作日内与您联系。</p>',
            is_sign: 1,
          },
        })
      : refuse('活动不存在'),
  ads_add_sign: ({ base64_img }) => done({ image_url: storeSignature(base64_img) }),
  ads_submit: ({ image }, member) => {
    if (!image) return refuse('请先签名')
    // This flag makes the home's `ads_list` stop showing the notice, while the block on transfers
    // itself stays.
    member.noticed = true
    return done()
  },
})

export default defineZone({ routes })
