import type { Regions } from '@/app/regions'

const letter = String.raw`[\w一-龥]`
/** What stands between the names of two regions, also in official lists. */
const gap = String.raw`(?:市?辖?区|级行政(?:区划|单位)|(?:生产建设)?兵团|第?[一二三四五六七八九十]+师|[^\w一-龥])*`
const endsInLetter = new RegExp(`${letter}$`)
const suffixes = '市州区县旗'
/** The suffix of a region. In 市府, 区委, 市场 and 市桥 the same sign belongs to the street. */
const ending = (signs: string) => `(?:[${signs}](?![府委场桥]))?`

/** A name whole or shortened to two characters or more, as people write it; the longest first. */
const shortened = (name: string) => Array.from(name.slice(1), (_, i) => name.slice(0, name.length - i))

/** Matches a region's name, after those of its province and city where the text has them. */
function patternOf(own: string, above: string[]) {
  const before = above.map((name) => `(?:((?:${shortened(name).join('|')})[${suffixes}]?)${gap})?`).join('')
  // What doesn't end as regions do must end a word.
  const wordEnd = (name: string) =>
    (suffixes + own[own.length - 1]).includes(name[name.length - 1]!) ? '' : `(?=[${suffixes}]|(?!${letter}))`
  const names = forms(own, above)
    .flatMap(shortened)
    .map((name) => (name === own ? own : name + wordEnd(name) + ending(suffixes)))
  const centre = own.endsWith('市') ? ending('区') : '' // "盐城市区" is the city
  return new RegExp(`${before}(${names.join('|')})${centre}`, 'g')
}

/** "苏州工业园区" may follow its city as "工业园区". */
const forms = (own: string, above: string[]) =>
  own.length > 5 && above[above.length - 1]?.startsWith(own.slice(0, 2)) ? [own, own.slice(2)] : [own]

/**
 * The region that a text names, by the names of the region list, and where it stands. A level stays empty where the
 * text may mean several.
 */
export function findRegion(text: string, { province_list, city_list, county_list }: Regions) {
  const found = [province_list, city_list, county_list].flatMap((list, depth) =>
    Object.entries(list).flatMap(([code, own]) => {
      const above = [province_list[`${code.slice(0, 2)}0000`]!, city_list[`${code.slice(0, 4)}00`]!].slice(0, depth)
      if (!forms(own, above).some((form) => text.includes(form.slice(0, 2)))) return []
      return Array.from(text.matchAll(patternOf(own, above)), (match) => {
        const [all, ...levels] = match
        const named = levels.filter(Boolean).length
        const exact = levels[levels.length - 1] === own
        // By itself a name counts only as a whole word: "城区" and "天河" may be part of anything.
        const counts = named > 1 || (exact && own.length > 2 && !endsInLetter.test(text.slice(0, match.index)))
        return {
          names: [...above, own],
          rank: counts ? named * 2 + Number(exact) : 0,
          start: match.index,
          end: match.index + all.length,
        }
      })
    }),
  )
  const best = Math.max(1, ...found.map(({ rank }) => rank))
  const candidates = found.filter(({ rank }) => rank === best)
  const [first] = candidates
  const level = (n: number) => (candidates.every(({ names }) => names[n] === first?.names[n]) && first?.names[n]) || ''
  const isOne = first && candidates.every(({ names }) => String(names) === String(first.names))
  const { start, end } = isOne ? first : { start: text.length, end: text.length }
  return { province: level(0), city: level(1), area: level(2), start, end }
}
