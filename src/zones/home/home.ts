import { isFilled, isOn, type Code, type Flag, type Id } from '@/app/values'

/** A part of the home tab, as the server orders them. */
export interface HomeSection {
  text: string
  visible: Flag
}

export interface HomeSlide {
  thumb: string
  link?: string
}

/** The reply of `get_index_item`. */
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

/** What the sections show after a reply. Slides and adverts stay when the reply has none. */
export const mergeItems = (
  shown: typeof noItems,
  { banner, notice, nav_icon, cube, gg }: HomeItems,
): typeof noItems => ({
  swiper_list: banner?.length ? banner : shown.swiper_list,
  notice_text: (notice || []).map(({ title }) => title),
  nav_list: nav_icon || [],
  cube_list: cube || [],
  adv_list: gg ? gg.banner || [] : shown.adv_list,
  adv_list1: gg ? gg.banner1 || [] : shown.adv_list1,
})

export interface HomeAdvert {
  id: Id
  image: string
  content: string
  is_close?: Flag
  words: string
  link: string
  type?: Code
}

/** The sections to draw, in order. The server sends a list or a record, and may put other things in it. */
export const sectionsOf = (result: object) =>
  Object.values(result).filter((entry: HomeSection | string | null): entry is HomeSection =>
    Boolean(entry && typeof entry === 'object' && isFilled(entry.visible)),
  )

/** The plain file that tells which version the mall offers. */
export interface VersionFile {
  version: string
  update?: string[]
  force_update?: Flag
}

/** What to tell about a version that is not the installed one. */
export const promptOf = ({ version, update = [], force_update }: VersionFile, installed: string) =>
  version === installed ? undefined : { text: update.join('<br/>'), forced: isOn(force_update) }
