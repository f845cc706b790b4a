import { Hono } from 'hono'
import { html } from 'hono/html'
import { defineZone } from '../core/index.ts'

/** Stands in for the page of the outside service that checks a face: it passes or fails on a tap. */
const facePage = html`<!doctype html>
  <html lang="zh-CN">
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>人脸核验</title>
    <style>
      body {
        display: grid;
        gap: 16px;
        max-width: 320px;
        margin: 48px auto;
        padding: 0 24px;
        font: 16px/1.5 system-ui;
        text-align: center;
      }
      i {
        width: 200px;
        height: 200px;
        margin: 24px auto;
        border: 6px solid #2878f0;
        border-radius: 50%;
        background: radial-gradient(circle at 50% 38%, #cfe0fb 24%, #0000 25%) #eef4fe;
      }
      button {
        height: 48px;
        border: 0;
        border-radius: 24px;
        background: #2878f0;
        color: #fff;
        font: inherit;
      }
      button + button {
        background: #eee;
        color: #333;
      }
    </style>
    <b>请正对手机，保持光线充足</b>
    <i></i>
    <button value="passed">样例：核验通过</button>
    <button value="failed">样例：核验不通过</button>
    <script>
      for (const button of document.querySelectorAll('button'))
        button.onclick = async () => {
          const body = new URLSearchParams({ face: button.value })
          await fetch('/app/index.php?r=sample.face_checked', { method: 'POST', body })
          location.replace('/app/index.php?i=1&c=entry&m=wn_shop&do=mobile#/pages/bank/face')
        }
    </script>
  </html>`

export default defineZone({ pages: new Hono().get('/app/face', (c) => c.html(facePage)) })
