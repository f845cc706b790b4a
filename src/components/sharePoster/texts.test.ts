/*
 * With every letter 10 wide, these cases pin where `fit` and `wrap` cut a text at a width of 60.
 */
import { expect, test } from 'vitest'
import { fit, wrap } from './texts'

/** Each letter is 10 wide. */
const measure = (text: string) => [...text].length * 10

// Eight letters measure 80, so letters go until fewer than 50 remain: four, then "…".
test.each([
  ['周小满', '周小满'],
  ['周小满爱吃鱼', '周小满爱吃鱼'],
  ['周小满爱吃红烧鱼', '周小满爱…'],
  ['🍓🍓🍓🍓🍓🍓🍓', '🍓🍓🍓🍓…'],
])('the name %s is written as %s', (name, written) => expect(fit(name, 60, measure)).toBe(written))

test.each([
  ['云南高山蓝莓', ['云南高山蓝莓']],
  ['云南高山蓝莓六盒', ['云南高山蓝', '莓六盒…']],
  ['云南高山蓝莓六盒顺丰空运', ['云南高山蓝', '莓六盒顺…']],
])('the title %s stands on the lines %j', (title, lines) => expect(wrap(title, 60, measure)).toEqual(lines))
