import type { InjectionKey, Ref } from 'vue'

/** A `RecordsPage` tells the cards inside it that their amounts failed to load. */
export const headFailedKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('headFailed')
