import { createApp, type Component } from 'vue'
import '@/theme.css'
import App from '@/App.vue'
import { watchForeground } from '@/app/foreground'
import { start, type ScreenTable } from '@/runtime/stack'
import { screens } from '@/screens/table'

// Every control at work, in a screen that bears its name: /tests/controls/#/uSwiper shows uSwiper.screen.vue. (A file
// with the very name of a control would mean itself by that name.)
const workbench: ScreenTable = { '/controls': { title: 'Controls', tab: true, layout: () => import('./Controls.vue') } }
const files = import.meta.glob<{ default: Component }>('./*.screen.vue')
for (const file in files) {
  const title = file.slice('./'.length, -'.screen.vue'.length)
  workbench[`/${title}`] = { title, bar: true, layout: files[file]! }
}

// A control opens the mall's own screens too; here they only tell how they were opened.
for (const path in screens) workbench[path] = { ...screens[path]!, layout: () => import('./Opened.vue') }

watchForeground()
start(
  workbench,
  async () => workbench,
  () => {},
)
createApp(App).mount('#app')
