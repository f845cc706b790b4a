import type { InjectionKey, Ref } from 'vue'

/** A `RecordsPage`, or a form with a `usePreview`, tells its cards that no reply has brought their amounts yet. */
export const unknownKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('unknown')
