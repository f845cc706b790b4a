import type { CSSProperties } from 'vue'

const scaled = {
  aspectFill: { objectFit: 'cover' },
  aspectFit: { objectFit: 'contain' },
  scaleToFill: { objectFit: 'fill' },
  widthFix: { height: 'auto' },
  heightFix: { width: 'auto' },
} satisfies Record<string, CSSProperties>

/** The picture keeps its size, and this part of it shows. */
type Anchor = 'center' | 'top' | 'bottom' | 'left' | 'right' | `${'top' | 'bottom'} ${'left' | 'right'}`
export type PictureMode = keyof typeof scaled | Anchor

/** How a picture fills its box. */
export const pictureStyle = (mode: PictureMode): CSSProperties =>
  mode in scaled ? scaled[mode as keyof typeof scaled] : { objectFit: 'none', objectPosition: mode }
