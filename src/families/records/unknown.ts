import type { InjectionKey, Ref } from 'vue'

/** A `RecordsPage` tells the cards inside it that no reply has brought their amounts yet. */
export const unknownKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('unknown')
