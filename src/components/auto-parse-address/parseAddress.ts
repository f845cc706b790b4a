import type { Regions } from '@/app/regions'
import { findRegion } from './findRegion'

/** What a pasted text holds. What isn't found is empty; regions bear the names of the region list. */
export interface ParsedAddress {
  name: string
  phone: string
  province: string
  city: string
  area: string
  detail: string
}

/** Phone numbers, after what stands before them. */
const mobile = /(^|\D)((?:(?:\+|00)?86[-\s]?)?1[3-9]\d[-\s]?\d{4}[-\s]?\d{4})(?!\d)/g
const landline = /(^|\D)(0\d{2,3}[-\s]?\d{7,8})(?!\d)/g
/** Placeholders in the text: for a phone number, and for a label such as "收货人". */
const phoneMark = '☎'
const nameMark = '☺'

const emptyBrackets = new RegExp(`[([（]\\s*${phoneMark}\\s*[)\\]）]`, 'g')

const nameLabels = /(?:收货|收件|寄件|联系)人(?:姓名)?|姓名/g
const otherLabels =
  /(?:联系|手机|电话)(?:号码|方式|电话|号)?(?=[\s:：☎])|所在(?:地区|区域)|(?:收货|收件|寄件|联系|详细)(?:地址|信息)|地址|邮政编码|邮编/g
/** A slash inside a number or a Latin word is part of it, and so is a space between two words that aren't Chinese. */
const word = /(?:\w\/(?=\w)|[^\P{L}\p{Script=Han}]\s(?=[^\P{L}\p{Script=Han}])|[^,，;；。、|:：+【】\s\p{Cf}/])+/gu

const surnames =
  '王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏吕丁任沈姚卢姜崔钟谭陆汪范金石廖贾夏韦付方白邹孟熊秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严覃武戴莫孔向汤温康施文牛樊葛邢安齐易乔伍庞颜倪庄聂章鲁岳翟殷詹申欧耿关兰焦俞左柳甘祝包宁'
/** The end of a house number that a name follows without a space. */
const beforeTrailingName = new RegExp(
  `([\\d号室楼栋座层元户])(?=[${surnames}]\\p{Script=Han}{1,2}\\s*(?:${phoneMark}|$))`,
  'u',
)

const isPlace = (word: string) =>
  /^中国$|(门口|[东南西北]门|中心|[省市区县镇乡村路街道巷弄号楼栋幢座室层园苑城厦场院校店厂柜])$/.test(word)
/** Such as "阿米娜·买买提". */
const isDotted = (word: string) => /^\p{Script=Han}+([·•・.]\p{Script=Han}+)+$/u.test(word) && !isPlace(word)
const isName = (word: string) =>
  isDotted(word) || /^(\p{Script=Han}{2,4}(先生|女士|小姐)?|[\p{Script=Latin} .'’-]+)$/u.test(word)
const isSurelyName = (word: string) =>
  isName(word) && !isDotted(word) && (surnames.includes(word[0]!) || /(先生|女士|小姐)$/.test(word))
/** Where only the name can stand, it may be as long as "菜鸟驿站转张伟收". */
const mayBeName = (word: string) => /^\p{L}[^\d()（）]*$/u.test(word)
/** At the end of an address, this is a part of it: "深圳大学图书馆". */
const isLong = (word: string) => /\p{Script=Han}{6}/u.test(word)

/** Finds name, number and address, in whatever order and however they are set apart. */
export function parseAddress(pasted: string, regions: Regions, textFilter: string[] = []): ParsedAddress {
  const wanted = textFilter.reduce((rest, unwanted) => rest.replaceAll(unwanted, ' '), pasted)
  const phone = [...wanted.matchAll(mobile), ...wanted.matchAll(landline)][0]?.[2] ?? ''
  const text = wanted
    .replace(mobile, `$1 ${phoneMark} `)
    .replace(landline, `$1 ${phoneMark} `)
    .replace(emptyBrackets, ` ${phoneMark} `)
    .replace(nameLabels, ` ${nameMark} `)
    .replace(otherLabels, ' ')
    .replace(beforeTrailingName, '$1 ')

  const { province, city, area, start, end } = findRegion(text, regions)
  const before = wordsOf(text.slice(0, start))
  const after = wordsOf(text.slice(end))
  const words = [...before, ...after]

  const name =
    words.find((word, i) => words[i - 1] === nameMark && word !== phoneMark) ||
    phoneNeighboursFirst(before).find(isName) ||
    phoneNeighboursFirst(after).find(isSurelyName) ||
    (province && before.find(isSurelyName)) ||
    (after.length > 2 && phoneNeighbours(after).find((word) => mayBeName(word) && !isLong(word))) ||
    (province && phoneNeighboursFirst(before).find(mayBeName)) ||
    [...after].reverse().find(isDotted) ||
    ''
  const rest = words.filter((word) => ![name, phoneMark, nameMark, '中国'].includes(word) && !/^\d{6}$/.test(word))
  return {
    name,
    phone: phone.replace(/^(\+|00)?86(?=[-\s]?1)|[-\s]/g, ''),
    province,
    city,
    area,
    detail: rest.join(' '),
  }
}

const wordsOf = (text: string) =>
  (text.match(word) ?? [])
    .map((word) => word.replace(/^[-—_.~]+|[-—_.~]+$/g, ''))
    .filter((word) => word && word !== '收')

/** People usually write their name beside their phone number, so those words are tried first. */
const phoneNeighboursFirst = (words: string[]) => [...phoneNeighbours(words), ...words.filter((word) => !isPlace(word))]

const phoneNeighbours = (words: string[]) =>
  words.filter((word, i) => [words[i - 1], words[i + 1]].includes(phoneMark) && !isPlace(word))
