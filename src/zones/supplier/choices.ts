import { isSame, type Id } from '@/app/values'

export interface Choice {
  id: Id
  name: string
}

/** The stores and roles that back-office routes send along with their replies. */
export interface Choices {
  storeList?: { id: Id; storename: string }[]
  roleList?: { id: Id; rolename: string }[]
}

export const storeChoices = ({ storeList = [] }: Choices) =>
  storeList.map(({ id, storename }) => ({ id, name: storename }))
export const roleChoices = ({ roleList = [] }: Choices) => roleList.map(({ id, rolename }) => ({ id, name: rolename }))

export const nameOf = (choices: Choice[], id: Id) => choices.find((choice) => isSame(choice.id, id))?.name

/** The tabs above a supplier's goods and orders, by the `type` that they send. */
export const deliveryKinds = ['快递商品', '核销商品']
