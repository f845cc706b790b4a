import { Hono } from 'hono'
import { defineZone, platformAccountOf, type Session } from '../core/index.ts'

/** Stands for the page on which the trading platform 岑衡所 binds an account of its own to a member. */
const pages = new Hono<{ Variables: { session: Session } }>()

pages.get('/app/triangle/bind', (c) =>
  c.html(`<!doctype html>
<html lang="zh-CN">
  <meta name="viewport" content="width=device-width" />
  <title>岑衡所</title>
  <style>
    body { margin: 0; padding: 48px 24px; font: 16px/1.6 system-ui, sans-serif; color: #333; text-align: center }
    input, button { box-sizing: border-box; width: 100%; height: 48px; margin-top: 16px; border-radius: 24px; font: inherit }
    input { padding: 0 20px; border: 1px solid #ddd }
    button { border: 0; background: #2f3a55; color: #fff }
  </style>
  <h2>绑定岑衡所账户</h2>
  <p>绑定后，您可以将仓单兑出至岑衡所。</p>
  <form method="post">
    <input name="account" placeholder="岑衡所账号" required />
    <button>确认绑定</button>
  </form>
</html>`),
)

pages.post('/app/triangle/bind', async (c) => {
  const { member } = c.var.session
  const { account } = await c.req.parseBody()
  if (member && typeof account === 'string') platformAccountOf(member).id = account.trim()
  return c.html(`<script>parent.postMessage([{ action: 'back' }], '*')</script>`)
})

export default defineZone({ pages })
