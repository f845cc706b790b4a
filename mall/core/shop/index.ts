// The main shop's goods, cart and orders, which other zones sell and list too.
export * from './cart.ts'
export * from './catalogue.ts'
export * from './coupons.ts'
export * from './offers.ts'
export * from './orders.ts'
export * from './payment.ts'
export * from './pricing.ts'
export * from './stores.ts'
