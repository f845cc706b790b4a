// The browser's functions that the types of 2021 lack. What only newer browsers have is optional: nothing may rely on it.

interface Document {
  readonly fonts: FontFaceSet
}
interface HTMLElement {
  inert: boolean // see `runtime/inert.ts`
}
interface Navigator {
  canShare?(data: ShareData): boolean
}
interface ShareData {
  files?: File[]
}
interface PopStateEvent {
  readonly hasUAVisualTransition?: boolean
}
interface NavigationEntry {
  readonly key: string
  readonly index: number
}
interface Window {
  readonly navigation?: {
    readonly currentEntry: NavigationEntry | null
    entries(): NavigationEntry[]
    traverseTo(key: string): unknown
  }
}
