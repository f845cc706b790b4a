import { isOn, type Amount } from '@/app/values'

/** A part of the home tab, as the server orders them. */
export interface HomeSection {
  text: string
  /** Off when it is 0, false, empty or missing; the text "0" is on. */
  visible: unknown
}

export interface HomeSlide {
  thumb: string
  link?: string
}

/** The news that the server has for the sections. */
export interface HomeItems {
  banner?: HomeSlide[]
  notice?: { title: string }[]
  nav_icon?: { icon: string; navname: string; url?: string | number }[]
  cube?: { img: string; url?: string }[]
  gg?: { banner?: HomeSlide[]; banner1?: HomeSlide[] }
}

export const noItems = {
  swiper_list: [] as HomeSlide[],
  notice_text: [] as string[],
  nav_list: [] as NonNullable<HomeItems['nav_icon']>,
  cube_list: [] as NonNullable<HomeItems['cube']>,
  adv_list: [] as HomeSlide[],
  adv_list1: [] as HomeSlide[],
}

/** What the sections show from now on. Slides stay until there are others, adverts until the server speaks of them. */
export const renew = (shown: typeof noItems, { banner, notice, nav_icon, cube, gg }: HomeItems): typeof noItems => ({
  swiper_list: banner?.length ? banner : shown.swiper_list,
  notice_text: (notice || []).map(({ title }) => title),
  nav_list: nav_icon || [],
  cube_list: cube || [],
  adv_list: gg ? gg.banner || [] : shown.adv_list,
  adv_list1: gg ? gg.banner1 || [] : shown.adv_list1,
})

export interface HomeAdvert {
  id: string | number
  image: string
  content: string
  is_close?: Amount
  words: string
  link: string
  type?: string | number
}

/** The sections to draw, in order. The server sends a list or a record, and may put other things in it. */
export const sectionsOf = (result: object) =>
  Object.values(result).filter((entry: HomeSection | string | null): entry is HomeSection =>
    Boolean(entry && typeof entry === 'object' && entry.visible),
  )

/** The plain file that tells which version the mall offers. */
export interface VersionFile {
  version: string
  update: string[]
  force_update?: Amount | boolean
}

/** What to tell about a version that is not the installed one. */
export const promptOf = ({ version, update, force_update }: VersionFile, installed: string) =>
  version === installed ? undefined : { text: update.join('<br/>'), forced: isOn(force_update) }
