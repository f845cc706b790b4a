// An oxlint plugin that holds the direction of imports in src/.
import { dirname, relative, resolve, sep } from 'node:path'
import { fileURLToPath } from 'node:url'

const src = fileURLToPath(new URL('../src', import.meta.url))

/** From the lowest to the highest. The files directly in src/ stand above all of them. */
const floors = ['runtime', 'device', 'app', 'components', 'families', 'zones', 'pages', 'screens']

/** A folder of pages belongs to the zone of the same name, and to those listed for it here. */
const pageFoldersOfZone = {
  home: 'tabbar others notice article',
  account: 'tabbar user mine bank change pact more destory distribute store',
  shop: 'tabbar others goods coupon order pay address verify',
  supplier: 'verify gongdan chat',
  verify: 'supplier',
}

/** Why one file may not import another, if so. Both paths are relative to src/. */
export function findViolation(importer, imported) {
  const [floor, folder] = importer.split('/')
  const [targetFloor, targetFolder] = imported.split('/')
  if (!floors.includes(floor) || importer.endsWith('.test.ts')) return
  if (targetFloor === '..') return /^\.\.\/(mall|tests)\//.test(imported) ? 'The client uses no test code.' : undefined
  if (floors.indexOf(targetFloor) > floors.indexOf(floor) || (!floors.includes(targetFloor) && floor !== 'screens'))
    return `${floor}/ uses only the floors below it, and ${targetFloor} is not one of them.`
  if (floor === 'pages' && targetFloor === 'pages') return 'Pages never import pages: move what they share down.'
  if (targetFloor !== 'zones' || folder === targetFolder) return
  if (floor === 'zones') return 'Zones never import zones: move what they share to families/.'
  if (!pageFoldersOfZone[targetFolder]?.split(' ').includes(folder)) return 'A page imports only its own zone.'
}

const inSrc = (path) => relative(src, path).replaceAll(sep, '/')

function checkImports(context) {
  function check({ source }) {
    const path = source?.value
    if (typeof path !== 'string' || !/^(@\/|\.)/.test(path)) return
    const imported = path.startsWith('@/') ? path.slice(2) : inSrc(resolve(dirname(context.filename), path))
    const message = findViolation(inSrc(context.filename), imported)
    if (message) context.report({ node: source, message })
  }
  return {
    ImportDeclaration: check,
    ImportExpression: check,
    ExportNamedDeclaration: check,
    ExportAllDeclaration: check,
  }
}

export default { meta: { name: 'imports' }, rules: { direction: { create: checkImports } } }
