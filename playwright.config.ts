import { defineConfig, devices } from '@playwright/test'
import { browserPath } from './tools/browser.mjs'

const port = Number(process.env.PORT ?? 4173)
const [mall, workbench] = [port, port + 1].map((port) => `http://localhost:${port}`)
const serve = (command: string, port: number) => ({
  command: `npx vite ${command} --port ${port} --strictPort --bypass-lock`,
  port, // a URL would be asked for through the machine's proxy
})

/** What no screen shows by itself is tested on pages of the development server, which are no part of the application. */
const parts = ['controls/*.test.ts', 'device.test.ts']

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  timeout: 60_000,
  retries: 1, // one stumble doesn't hold a release up, but is still reported as flaky
  expect: { timeout: 15_000 },
  // Without a graphics card, the phone's own pixel density would cost seven times the drawing.
  use: {
    ...devices['Pixel 7'],
    deviceScaleFactor: 1,
    actionTimeout: 20_000,
    trace: 'on-first-retry',
    launchOptions: { executablePath: browserPath() },
    proxy: { server: 'http://localhost:9', bypass: 'localhost' }, // the newest build may be one for a real mall
  },
  projects: [
    { name: 'mall', testIgnore: parts, use: { baseURL: mall } },
    { name: 'parts', testMatch: parts, use: { baseURL: workbench } },
  ],
  webServer: [serve('preview', port), serve('--force', port + 1)],
})
