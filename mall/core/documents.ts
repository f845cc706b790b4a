import { done, type Routes } from './reply.ts'

type Chapter = [name: string, text: string]

/** A document as HTML, with numbered chapters. */
export function chapters(title: string, parts: Chapter[]) {
  const body = parts.map(([name, text], i) => `<h3>${i + 1}. ${name}</h3><p>${text}</p>`)
  return `<h2 style="text-align:center">${title}</h2>${body.join('')}`
}

/** A zone's rules, which visitors may read too. */
export const rulesRoute = (module: string, title: string, parts: Chapter[]): Routes => ({
  [`${module}.get_ruler`]: () => done({ ruler: chapters(title, parts) }),
})
