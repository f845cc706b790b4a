import { home } from './home'
import { titles } from './titles'

/** Every declared screen, such as `fuel/gift`, for the checks that go through all of them. */
export const paths = [
  ...Object.keys(home).map((path) => path.replace('/pages/', '')),
  ...Object.entries(titles).flatMap(([folder, names]) => Object.keys(names).map((name) => `${folder}/${name}`)),
]
