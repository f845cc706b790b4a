import type { Hono } from 'hono'
import type { Member } from './members.ts'
import type { Fields, Routes } from './reply.ts'
import type { Session } from './session.ts'

/** What one file adds to the mall. Every file in a zone's folder may have one as its default export. */
export interface Zone {
  routes?: Routes
  /** Answers shared routes for the requests that are this zone's: its asset code, its flag, its kind of order. */
  overrides?: Override[]
  /** Changes or adds to the result of a shared route that has succeeded. */
  extend?: Record<string, (result: Record<string, any>, fields: Fields, session: Session) => void>
  /** The past of the sample members. */
  history?: History[]
  /** More sample members, created anew for each session. */
  members?: () => Member[]
  /** Icons in the home tab's navigation; `icon` names a thing of the icon set. */
  nav?: { title: string; icon: string; link: string }[]
  /** Slides on the home tab. */
  banners?: { thumb: string; link: string }[]
  /** Links to screens that only the server leads to: `{ 团购: { 团购收益: 'collect/income' } }`. */
  menu?: Record<string, Record<string, string>>
  /** Pages and files under /app/, /app_upload/ or /default_imgs/. */
  pages?: Hono<any>
  /** How to open a screen so that it has something to show, by its path: `{ 'goods/goods': 'id=1001' }`. */
  samples?: Record<string, string | Sample | (string | Sample)[]>
}

export interface Override {
  /** The values that a request's fields must have, or a test of its own. */
  when: Fields | ((fields: Fields, session: Session) => unknown)
  routes: Routes
}

export interface History {
  /** The asset codes and log routes that it writes, or 'orders'. It runs when the first of them is used. */
  of: string[]
  create: (member: Member) => void
}

export interface Sample {
  query?: string
  /** The mobile number of who looks at it, '' for a visitor; by default the member who has signed. */
  member?: string
  /** What an earlier screen would have stored on the phone. */
  storage?: Record<string, unknown>
  /** For a screen that needs more than that: the URL of an earlier screen, then the texts to tap. */
  via?: [url: string, ...taps: string[]]
  /** The screen has no content on purpose: always, or when the server's lists are empty. */
  blank?: 'always' | 'withoutLists'
}

export const defineZone = (zone: Zone) => zone

/** All zones, by the files that define them. `loadZones` fills it. */
export const zones = new Map<string, Zone>()

/** What all zones have under one key. */
export const fromZones = <Key extends keyof Zone>(key: Key) =>
  [...zones.values()].map((zone) => zone[key]).filter((value) => value !== undefined) as NonNullable<Zone[Key]>[]
