import { createApp, type Component } from 'vue'
import '@/theme.css'
import App from '@/App.vue'
import { watchForeground } from '@/app/foreground'
import { screens } from '@/app/screens'
import { start, type Declared, type Layouts } from '@/runtime/stack'

// Every control at work, in a screen that bears its name: /tests/controls/#/uSwiper shows uSwiper.screen.vue. (A file
// with the very name of a control would mean itself by that name.)
const declared: Record<string, Declared> = { '/controls': { title: 'Controls', tab: true } }
const layouts: Layouts = { './controls.vue': () => import('./Controls.vue') }
const files = import.meta.glob<{ default: Component }>('./*.screen.vue')
for (const file in files) {
  const name = file.slice('./'.length, -'.screen.vue'.length)
  declared[`/${name}`] = { title: name, bar: true }
  layouts[`./${name}.vue`] = files[file]!
}

// A control opens the mall's own screens too; here they only tell how they were opened.
for (const path in screens) layouts[`.${path}.vue`] = () => import('./Opened.vue')

watchForeground()
start({ ...declared, ...screens }, layouts)
createApp(App).mount('#app')
