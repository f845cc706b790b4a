import { listOf } from '@/app/values'
import type { PlaceFields } from '@/families/map/usePlacePicker'

/** What a supplier and a store have in common: a picture, a place, someone to call and an introduction. */
export interface Premises extends PlaceFields {
  logo: string
  realname: string
  mobile: string
  desc: string
}
export type Business = ReturnType<typeof emptyBusiness>
export type Store = ReturnType<typeof emptyStore>
export type Clerk = ReturnType<typeof emptyClerk>

/** A supplier as the server keeps it: its picture is the first of a list of stored names. */
export type SupplierProfile = Partial<Omit<Business, 'logo'>> & { company_img?: string[] }

const emptyPremises = (): Premises => ({
  logo: '',
  lat: '',
  lng: '',
  province: '',
  city: '',
  area: '',
  address: '',
  detailed: '',
  realname: '',
  mobile: '',
  desc: '',
})
export const emptyBusiness = () => ({ merchname: '', shortname: '', salecate: '', ...emptyPremises() })
export const emptyStore = () => ({ storename: '', saletime: '', ...emptyPremises() })
export const emptyClerk = () => ({ logo: '', salername: '', roleid: '', mobile: '', storeid: '' })

/** Gives each field of the form the record's value, as text. A field that the record lacks is emptied. */
export function fillForm<Form extends object>(form: Form, record: { [Key in keyof Form]?: unknown } = {}) {
  for (const key in form) Object.assign(form, { [key]: String(record[key] || '') })
}

export const fillBusiness = (form: Business, profile?: SupplierProfile) =>
  fillForm(form, { ...profile, logo: listOf(profile?.company_img)[0] || form.logo })

const typedFields = 'merchname shortname salecate storename saletime salername realname mobile detailed desc'.split(' ')

/** The fields as they are sent: what was typed is trimmed, what was picked stays as it is. */
export const trimmed = (form: object): Record<string, string | number> =>
  Object.fromEntries(
    Object.entries(form).map(([key, value]) => [key, typedFields.includes(key) ? value.trim() : value]),
  )

export const businessFields = ({ logo, ...texts }: Business) => ({
  ...trimmed(texts),
  company_img: JSON.stringify([logo]),
})

/** The message of the first value that is empty or blank. */
export const firstMissing = (required: Record<string, string | number>) =>
  Object.keys(required).find((message) => !String(required[message]).trim())

const placeOf = ({ lat, lng, address }: PlaceFields) => (lat && lng ? address : '')

export const validateBusiness = (form: Business) =>
  firstMissing({
    请填写供应商名称: form.merchname,
    请填写供应商简介: form.shortname,
    请添加公司图片: form.logo,
    请填写经营范围: form.salecate,
    请填写联系人: form.realname,
    请填写联系电话: form.mobile,
    请选择营业地址: placeOf(form),
    请填写公司介绍: form.desc,
  })

export const validateStore = (form: Store) =>
  firstMissing({
    请添加门店logo: form.logo,
    请填写门店名称: form.storename,
    请选择营业地址: placeOf(form),
    请填写营业时间: form.saletime,
    请填写联系人: form.realname,
    请填写联系电话: form.mobile,
    请填写门店简介: form.desc,
  })

export const validateClerk = (form: Clerk) =>
  firstMissing({
    请添加员工头像: form.logo,
    请填写姓名: form.salername,
    请选择身份: form.roleid,
    请填写电话: form.mobile,
    请选择门店: form.storeid,
  })
