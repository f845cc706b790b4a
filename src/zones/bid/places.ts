import type { Id } from '@/app/values'

/** A member's delivery address, which has a `realname`, or a merchant's pick-up point, which has a `name`. */
export type Place = { id?: Id } & Partial<
  Record<'realname' | 'name' | 'title' | 'mobile' | 'province' | 'city' | 'area' | 'address', string>
>
