// A tester's phone: its chat app asks how a payment ends, and tells the mall of one that was paid.
window.shell = {
  async payInChatApp({ prepayid }) {
    const outcome = await ask()
    const payment = new URLSearchParams({ prepayid })
    if (outcome === 'paid') await fetch('/app/index.php?r=sample.chat_paid', { method: 'POST', body: payment })
    return outcome
  },
}

// In place of the script that the face-check service offers to the web build.
window.getMetaInfo = () => ({ deviceType: 'h5', appVersion: navigator.appVersion })

function ask() {
  const sheet = document.createElement('dialog')
  sheet.style.cssText =
    'inset: auto 0 0; width: 100%; max-width: none; border: 0; padding: 20px; box-sizing: border-box'
  sheet.innerHTML = `
    <form method="dialog" style="display: grid; gap: 12px; text-align: center">
      样例商城：这笔微信支付的结果是？
      <button value="paid">支付成功</button>
      <button value="cancelled">取消支付</button>
      <button value="failed">支付失败</button>
    </form>`
  for (const button of sheet.querySelectorAll('button')) button.style.cssText = 'font: inherit; height: 44px'
  document.body.append(sheet)
  sheet.showModal()
  return new Promise((answer) => {
    sheet.onclose = () => {
      sheet.remove()
      answer(sheet.returnValue || 'cancelled')
    }
  })
}
