/*
 * Compares the links in the source code and the page files on disk with the table of screens. The
 * text is searched by regular expressions, so a path put together at run time is not checked as a
 * whole. File paths are relative: the tests have to run from the project root.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { paths } from './paths'
import { titles } from './titles'

const filesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => file.replaceAll('\\', '/'))

/** A path that is plainly opened, and any other quoted path below a folder of screens, which may name a folder. */
const opened = /(?:Routers\((?:buildUrl\()?['`]|[#'`]\/pages\/)([\w/-]+)(?=['`?"])/g
/**
 * Its folders come from `titles`, so a misspelt folder is found only where `opened` matches.
 */
const mentioned = new RegExp(`['"\`]((?:${Object.keys(titles).join('|')})/[\\w/-]+)(?=['"\`?])`, 'g')

/** Screens of another mall's web build, which the in-app web page opens in its frame. */
const foreign = ['scanpay/index']

function brokenLinks(code: string) {
  const find = (pattern: RegExp) => [...code.matchAll(pattern)].map((match) => match[1]!)
  // The closing slash makes `fuel/records` match only as a whole folder name, not as the beginning
  // of a longer one.
  const isFolder = (link: string) => paths.some((path) => path.startsWith(link.replace(/\/?$/, '/')))
  const links = [
    ...find(opened),
    ...find(mentioned).filter((link) => !isFolder(link) && !existsSync(`public/static/images/${link}`)),
  ]
  return [...new Set(links)].filter((link) => !paths.includes(link) && !foreign.includes(link))
}

test('a mistyped link is found, however it is written', () => {
  // `fuel/records` is reported for its call, though in the array it passes as a folder. It
  // precedes `fuel/gfit` because the opened links are collected first.
  const code = `Routers('feul/gift'); { link: 'fuel/gfit?id=1' }; ReRouters('fuel/records'); ['fuel/gift', 'fuel/records']`
  expect(brokenLinks(code)).toEqual(['feul/gift', 'fuel/records', 'fuel/gfit'])
})

test('every link of the client and the sample mall leads to a screen of the table', () => {
  const broken = ['src', 'mall']
    .flatMap((folder) => filesIn(folder).map((file) => `${folder}/${file}`))
    .filter((file) => /(?<!\.test|\.d|titles)\.(ts|vue)$/.test(file))
    .flatMap((file) => brokenLinks(readFileSync(file, 'utf8')).map((link) => `${file}: ${link}`))
  expect(broken).toEqual([])
})

test('every row of the table has its page file, and every page file its row', () => {
  // The recursive listing names folders too; only entries with an extension are kept.
  const files = filesIn('src/pages').filter((file) => /\.\w+$/.test(file))
  // Sorted lists are compared, not sets, so a path declared twice fails as well.
  expect(files.toSorted()).toEqual(paths.map((path) => `${path}.vue`).toSorted())
})
