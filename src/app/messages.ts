import { shallowRef } from 'vue'

type Texts = { [key: string]: Texts | string }

const catalogues = import.meta.glob<{ message: Texts }>('/static/locales/*.json')

/** The texts of the current language, by group. */
export const i18n = shallowRef<Texts>({})

export async function setLocale(locale: string) {
  const catalogue = catalogues[`/static/locales/${locale}.json`]
  if (catalogue) i18n.value = (await catalogue()).message
}
