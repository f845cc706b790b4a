/*
 * Tests two ways of asking for help: chat threads between a member and a merchant, and work orders
 * with pictures. Most tests hold, lose or refuse a request at a chosen moment, then compare what
 * the client sent, as `listen` recorded it, with what the screen shows. Handlers added later run
 * first, so the order in which faults are set up matters where two cover one route. Uploads caught
 * by `holdUploads` wait until the test answers them by file name.
 */
import type { Page } from '@playwright/test'
import {
  advanceMall,
  button,
  confirmQuestion,
  doubleTap,
  drop,
  dropReply,
  expect,
  flush,
  hold,
  holdUploads,
  listen,
  members,
  open,
  pickFiles,
  refuse,
  switchMember,
  test,
  top,
} from '../support'
import { supplier } from './people'

/**
 * Matches whatever the top screen shows as articles: messages in a thread, but rows in the lists
 * of chats and work orders. It is looked up anew at each use, so it follows a change of screen.
 */
const messages = (page: Page) => top(page).locator('article')

test('a question, a picture and a goods card reach the merchant, and the answer comes back', async ({ page }) => {
  // The tags must arrive as plain text. If they were rendered as markup, the merchant's side would
  // read only the words between them.
  const question = '<b>有货吗</b>'
  await open(page, 'chat/detail?id=1001&merchid=1', members.verified)
  await button(page, '发送商品').click()
  // Waiting here puts the card into the thread before the question, an order that the merchant's
  // side checks.
  await expect(button(page, '发送商品')).toBeHidden()
  await top(page).getByPlaceholder('我想咨询').fill(question)
  await doubleTap(button(page, '发送'))
  // The card and one question: the double tap must not send it twice.
  await expect(messages(page)).toHaveCount(2)
  await pickFiles(button(page, '发送图片'), 'photo.png')
  await expect(top(page).getByAltText('图片')).toBeAttached()

  await switchMember(page, supplier, 'chat/index')
  await top(page).getByRole('tab', { name: '供应商回复' }).click()
  await messages(page)
    .filter({ hasText: /陈知秋.*未读.*\[图片\]/ })
    .click()
  // The picture has no text, hence the empty string. An array also fixes the number of messages
  // and their order.
  await expect(messages(page)).toHaveText([/去购买/, question, ''])
  await top(page).getByPlaceholder('我要回复').fill('有的')
  // The mall stores this answer although the client sees a failure. The count of 4 shows that it
  // was recognised in the thread and not sent again.
  await dropReply(page, 'settled.send_work_order', 1)
  await button(page, '发送').click()
  await expect(button(page, '发送')).toBeHidden()
  await expect(messages(page)).toHaveCount(4)

  // The same words again: once they arrive and the thread doesn't load, and once they never arrive.
  await drop(page, 'settled.create_work_order', 1)
  // The thread already holds these words, so finding them there can't prove that this message
  // arrived.
  await top(page).getByPlaceholder('我要回复').fill('有的')
  await button(page, '发送').click()
  await expect(messages(page)).toHaveCount(5)
  await drop(page, 'settled.send_work_order', 1)
  await top(page).getByPlaceholder('我要回复').fill('有的')
  await button(page, '发送').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // Nothing is typed before this tap, so the failed text must be back in the box. The thread ends
  // with card, question, picture and three answers: 6.
  await button(page, '发送').click()
  await expect(messages(page)).toHaveCount(6)

  await switchMember(page, members.verified, 'chat/index')
  await messages(page)
    .filter({ hasText: /未读.*有的/ })
    .click()
  await expect(messages(page).nth(3)).toHaveText('有的')
  await expect(top(page).getByRole('tab')).toHaveCount(0)
})

test('a picture whose upload ends while a text is on its way stands after it, also where the thread does not load again', async ({
  page,
}) => {
  const sent = listen(page, 'settled.send_work_order')
  const finishUpload = await holdUploads(page)
  // The text waits here while the picture's upload is completed, which gives the overlap that this
  // test is about.
  const release = await hold(page, 'settled.send_work_order')
  await open(page, 'chat/detail?merchid=2', members.verified)
  await pickFiles(button(page, '发送图片'), 'photo.png')
  // Without a limit, each load of the thread from now on fails, so the order on screen has to come
  // from the client itself.
  await drop(page, 'settled.create_work_order')
  await top(page).getByPlaceholder('我想咨询').fill('请看图')
  await button(page, '发送').click()
  // Start waiting before the upload is answered, or the response could pass unnoticed.
  const uploaded = page.waitForResponse(/uploader/)
  await finishUpload('photo.png', { error: 0, url: '/static/images/logo.png' })
  // The page must have the picture's address before the text is released; otherwise the picture
  // would follow the text merely because it was late.
  await (await uploaded).finished()
  await release()
  await expect.poll(() => sent.map(({ content }) => content)).toEqual(['请看图', '/static/images/logo.png'])
  await expect(messages(page)).toHaveText(['请看图', ''])
  await expect(messages(page).nth(1).getByAltText('图片')).toBeAttached()
})

test('a work order keeps the picture that was not deleted, is answered, and is deleted with another', async ({
  page,
}) => {
  const filed = listen(page, 'e_shop.work_order.submit')
  const deleted = listen(page, 'e_shop.work_order.delete')
  const finishUpload = await holdUploads(page)
  await open(page, 'gongdan/index', members.signed)
  await button(page, '添加').click()
  await top(page).getByPlaceholder('请填写工单问题描述...').fill('提现一般多久到账？') // asked before, too
  await pickFiles(button(page, '添加图片'), 'first.png', 'second.png')
  // Answered in reverse order. The first tile must still be first.png, since deleting it has to
  // leave second.png.
  await finishUpload('second.png')
  await finishUpload('first.png')
  await button(page, '删除').first().click()
  // `finishUpload` answers without waiting for the page to receive it, so this round trip lets the
  // replies land before the form is sent.
  await flush(page)
  await drop(page, 'e_shop.work_order.submit', 1)
  await button(page, '提交').click()
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  await button(page, '提交').click()
  await confirmQuestion(page, '可能已经成功，确认再次提交？')
  await expect(messages(page).first()).toContainText('待回复')
  // Both attempts carry the same fields, but the first was lost on its way, so the mall files one
  // order.
  const order = { question: '提现一般多久到账？', images: '["second.png"]' }
  expect(filed).toEqual([order, order])

  // The answer depends on the mall's clock, so moving it on by a minute saves a real wait.
  await advanceMall(page, 60_000)
  await top(page).getByRole('button', { name: '未读' }).click()
  await expect(messages(page)).toHaveCount(2)
  const read = page.waitForResponse(/work_order\.read/)
  await messages(page).first().click()
  await expect(top(page).getByText('您的问题已收到')).toBeVisible()
  // Going back before the mall has noted the reading could list the order as unread again.
  await read
  await page.goBack()
  await expect(messages(page)).toHaveCount(1)

  // A second tap on the filter lifts it, and all 4 orders are listed again.
  await top(page).getByRole('button', { name: '未读' }).click()
  await expect(messages(page)).toHaveCount(4)
  await button(page, '管理').click()
  for (const n of [0, 2]) await messages(page).nth(n).click()
  await expect(top(page).getByRole('checkbox', { checked: true })).toHaveCount(2)
  await doubleTap(button(page, '删除'))
  await expect(messages(page)).toHaveCount(2)
  await expect(button(page, '添加')).toBeVisible()
  // The rows at 0 and 2 carry the ids 4 and 2. One entry means that the double tap deleted only
  // once.
  expect(deleted).toEqual([{ ids: '4,2' }])
})

test('texts sent in quick succession arrive one by one, and what fails comes back to the empty box', async ({
  page,
}) => {
  const sent = listen(page, 'settled.send_work_order')
  await open(page, 'chat/detail?merchid=2', members.verified)
  const box = top(page).getByPlaceholder('我想咨询')
  const release = await hold(page, 'settled.send_work_order')
  // Added after the hold, so it sees each request first: 2 and 4 are refused without being held,
  // and the others fall back to the hold.
  await page.route('**/*send_work_order', (route) =>
    /content=[24]&/.test(route.request().postData()!)
      ? route.fulfill({ json: { status: 0, result: { message: '发送太频繁' } } })
      : route.fallback(),
  )
  await box.click()
  // Nothing waits between the texts, so the box has to take the next one while the first is still
  // held.
  for (const text of ['1', '2', '3', '4']) {
    await page.keyboard.insertText(text)
    await page.keyboard.press('Enter')
  }
  // An input method is still composing the next one.
  const phone = await page.context().newCDPSession(page)
  // The box isn't empty during a composition, so the refused texts must stay out of it until 5 has
  // been sent.
  await phone.send('Input.imeSetComposition', { text: 'wu', selectionStart: 2, selectionEnd: 2 })
  await release()
  await expect(messages(page)).toHaveText(['1', '3'])
  await page.keyboard.insertText('5')
  await expect(box).toHaveValue('5')
  // The first Enter sends 5 and brings back 2; the second sends 2, which is refused again, and
  // brings back 4.
  for (const unsent of ['2', '4']) {
    await page.keyboard.press('Enter')
    await expect(box).toHaveValue(unsent)
  }
  await expect(messages(page)).toHaveText(['1', '3', '5'])
  expect(sent.map(({ content }) => content)).toEqual(['1', '2', '3', '4', '5', '2'])
})

test('a text that is found in the thread only as the next one goes out does not come back', async ({ page }) => {
  await open(page, 'chat/detail?merchid=2', members.verified)
  const box = top(page).getByPlaceholder('我想咨询')
  await box.click()
  await box.fill('要红色的')
  await dropReply(page, 'settled.send_work_order', 1)
  // With the reply and the next load of the thread both lost, the client can't yet tell that the
  // text arrived.
  await drop(page, 'settled.create_work_order', 1)
  await page.keyboard.press('Enter')
  await page.keyboard.insertText('谢谢')
  await expect(page.getByText('请先核对是否已经成功')).toBeVisible()
  // Sending this one loads the thread again, where the first text turns up; it must then not
  // return to the box.
  await page.keyboard.press('Enter')
  await expect(messages(page)).toHaveText(['要红色的', '谢谢'])
  await expect(box).toHaveValue('')
})

test('a picture that could not be sent does not stay in the thread', async ({ page }) => {
  const finishUpload = await holdUploads(page)
  await open(page, 'chat/detail?merchid=2', members.verified)
  await refuse(page, 'settled.send_work_order', '图片违规')
  await pickFiles(button(page, '发送图片'), 'photo.png')
  // The picture stands in the thread while it uploads. Without this check, the final count of 0
  // could pass before it had appeared.
  await expect(messages(page)).toHaveCount(1)
  await finishUpload('photo.png', { error: 0, url: '/static/images/logo.png' })
  await expect(page.getByText('图片违规')).toBeVisible()
  await expect(messages(page)).toHaveCount(0)
})

test('whoever sends a form whose picture still uploads stays until it is sent, or the upload has failed', async ({
  page,
}) => {
  const filed = listen(page, 'e_shop.work_order.submit')
  const finishUpload = await holdUploads(page)
  await open(page, 'gongdan/index', members.signed)
  await button(page, '添加').click()
  await top(page).getByPlaceholder('请填写工单问题描述...').fill('怎么开票？')
  await pickFiles(button(page, '添加图片'), 'first.png')
  await button(page, '提交').click()
  // Submitting waits for the upload, so going back now must keep the form open and show the notice
  // below.
  await page.goBack()
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  await finishUpload('first.png', { error: 1, msg: '图片太大' })
  await expect(page.getByText('图片太大')).toBeVisible()
  // The failed upload has ended the submission, so the same step now leaves the form, and no order
  // was filed.
  await page.goBack()
  await expect(button(page, '添加')).toBeVisible()
  expect(filed).toEqual([])
})
