import { defineConfig, devices } from '@playwright/test'
import { browserPath } from './tools/browser.mjs'

const port = process.env.PORT ?? '4173'
const baseURL = `http://localhost:${port}`

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  use: { ...devices['Pixel 7'], baseURL, launchOptions: { executablePath: browserPath() } },
  webServer: { command: `npx vite preview --port ${port} --strictPort --bypass-lock`, url: baseURL },
})
