/*
 * Decides which members are suppliers and what each has to begin with. supplierOf builds a record
 * by the member's mid: an approved supplier with stores and clerks, a rejected applicant with only
 * a profile, or a blank one. forSuppliers puts that record between a request and its route, and
 * lets only status 4 through.
 */
import {
  avatar,
  daysAgo,
  forMembers,
  memberState,
  picture,
  refuse,
  sampleMember,
  signed,
  verified,
  type Fields,
  type Member,
  type MemberRoutes,
  type Reply,
  type Session,
} from '../core/index.ts'
import { stores } from '../core/shop/index.ts'

/** The supplier who runs the mall's own shops, a clerk of hers, a customer with vouchers, and a rejected applicant. */
export const SUPPLIER = 230
export const CLERK = 231
export const HOLDER = 232
export const APPLICANT = 233
/**
 * Pads the mid to eight digits, so 230 becomes 13800000230.
 */
export const mobileOf = (mid: number) => `138${String(mid).padStart(8, '0')}`

/**
 * The number passed to `signed` ends in the mid, so the two traders get different ones.
 */
const trader = (mid: number, name: string, idcard: string) =>
  sampleMember(mid, name, { ...verified(name, idcard), ...signed(name, `6222023602800000${mid}`) })

export const sampleMembers = () => [
  trader(SUPPLIER, '何青禾', '44010619920304502X'),
  sampleMember(CLERK, '许小棠'),
  sampleMember(HOLDER, '沈听澜'),
  trader(APPLICANT, '郑有田', '440306198809172134'),
]

/** A picture by the name under which an upload would have stored it. */
export const storedName = (things: string) => picture(things).replace('/app_upload/images/', '')

const sampleProfile = (
  merchname: string,
  shortname: string,
  salecate: string,
  thing: string,
  { realname, mobile }: Member,
) => ({
  merchname,
  shortname,
  salecate,
  realname,
  mobile,
  lat: '26.0935',
  lng: '119.3037',
  province: '福建省',
  city: '福州市',
  area: '鼓楼区',
  address: '五四路128号',
  detailed: '恒力城12层',
  desc: '自有基地和冷链仓，产地直发，福州三区设有门店。',
  company_img: [storedName(thing)],
})

export interface Clerk {
  id: number
  logo: string
  salername: string
  mobile: string
  /**
   * An id from roleList in stores.ts.
   */
  roleid: number
  /**
   * The id of one of the same supplier's stores; settled.saler_list looks up the store's name by
   * it.
   */
  storeid: number
  status: number
  createtime: string
}

/**
 * The record part leaves room for whatever else the shop data or settled.store_edit brings along.
 */
export type Store = { id: number; storename: string; status: number } & Record<string, string | number>

/**
 * `as const` keeps each row a tuple, so that every column has its own type. The row without a name
 * gets status 0, the others 1; the clerks date from 20, 37, 54, 71 and 88 days ago.
 */
const sampleClerks = (): Clerk[] =>
  (
    [
      ['许小棠', CLERK, 2, 10],
      ['林晓禾', 3, 1, 10],
      ['周明远', 4, 2, 11],
      ['吴一帆', 238, 3, 11],
      ['', 239, 2, 12],
    ] as const
  ).map(([salername, mid, roleid, storeid], n) => ({
    id: n + 1,
    logo: avatar(mid),
    salername,
    mobile: mobileOf(mid),
    roleid,
    storeid,
    status: salername ? 1 : 0,
    createtime: daysAgo(20 + n * 17),
  }))

/**
 * Spreading copies each store, so that setting a status or editing a field doesn't write into the
 * shared shop data. The first two get status 1, the rest 0.
 */
const sampleStores = (): Store[] =>
  stores
    .filter(({ merchid }) => merchid === 1)
    .map((store, n) => ({
      ...store,
      realname: '何青禾',
      mobile: store.tel,
      desc: '当日鲜果和海产，可到店自提。',
      status: n < 2 ? 1 : 0,
    }))

/** What a member has as a supplier, from the first application on. */
export const supplierOf = memberState((member) => {
  // The blank record on which the other two cases are spread. It is made inside the callback, so
  // its arrays aren't shared between records.
  const supplier = {
    /** 0: no application; 1: under review; 2: rejected; 4: approved. */
    status: 0,
    profile: undefined as object | undefined,
    reason: '',
    changeUnderReview: false,
    password: `lanhe${member.mid}`,
    stores: [] as Store[],
    clerks: [] as Clerk[],
  }
  if (member.mid === SUPPLIER) {
    const profile = sampleProfile('福州澜禾鲜生商贸有限公司', '澜禾鲜生', '生鲜果蔬、海鲜水产', 'strawberry', member)
    return { ...supplier, status: 4, profile, stores: sampleStores(), clerks: sampleClerks() }
  }
  if (member.mid !== APPLICANT) return supplier
  const profile = {
    ...sampleProfile('闽侯有田茶业合作社', '有田茶业', '茶叶', 'teapot', member),
    sfz: [storedName('identification-card'), storedName('credit-card')],
    business_license: [storedName('scroll')],
    quotation: [storedName('trophy')],
  }
  // Stores and clerks stay empty, and with status 2 forSuppliers still refuses this member.
  return { ...supplier, status: 2, reason: '营业执照照片不清晰，请重新上传', profile }
})
export type Supplier = ReturnType<typeof supplierOf>

type SupplierRoute = (fields: Fields, supplier: Supplier, member: Member, session: Session) => Reply

/** Routes that answer only approved suppliers. */
export function forSuppliers(routes: Record<string, SupplierRoute>) {
  const guarded: MemberRoutes = {}
  // The status is looked up at each request rather than when the routes are wrapped, so a change
  // of status counts from the next call.
  for (const [name, route] of Object.entries(routes))
    guarded[name] = (fields, member, session) =>
      supplierOf(member).status === 4 ? route(fields, supplierOf(member), member, session) : refuse('您还不是供应商')
  return forMembers(guarded)
}
