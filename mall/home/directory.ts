/*
 * Presents the menus of all zones as one notice, an HTML page of link grids. The menus are
 * gathered anew for each request, and the links are built on the session's origin.
 */
import { defineZone, done, fromZones, nowSeconds, type Session } from '../core/index.ts'

/**
 * Shared by the entry link and the override below, which must agree. It has to stay clear of the
 * ids in `notices`, as the override answers on the same route.
 */
const id = '100'

/** The home tab's way to the directory. */
export const directoryEntry = ['compass', '全部服务', `notice/detail?id=${id}`]

const linkStyle = 'padding: 12px 4px; border-radius: 8px; background: #f6f6f6; color: #333; text-align: center'

function directory({ origin }: Session) {
  const groups: Record<string, Record<string, string>> = {}
  // Zones may share a title: their links are merged under it, and for the same link text the later
  // zone wins. The `dezo` group is filled by two zones this way.
  for (const [title, links] of fromZones('menu').flatMap((menu) => Object.entries(menu)))
    groups[title] = { ...groups[title], ...links }
  const anchor = ([text, link]: [string, string]) =>
    `<a href="${origin}/app/index.php?i=1&c=entry&m=wn_shop&do=mobile#/pages/${link}" style="${linkStyle}">${text}</a>`
  const grid = (links: Record<string, string>) =>
    `<div style="display: grid; grid-template-columns: repeat(3, 1fr); gap: 8px">${Object.entries(links).map(anchor).join('')}</div>`
  return Object.entries(groups)
    .map(([title, links]) => `<h3 style="margin: 20px 0 10px">${title}</h3>${grid(links)}`)
    .join('')
}

/** A notice with the links of all zones' `menu`: the screens to which only the server leads. */
export default defineZone({
  overrides: [
    {
      when: { id },
      routes: {
        'shop.notice.detail': (_, session) =>
          done({ list: { title: '全部服务', createtime: nowSeconds(), detail: directory(session) } }),
      },
    },
  ],
})
