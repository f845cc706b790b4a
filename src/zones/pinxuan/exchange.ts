/** `dh_type`: exchanged goods cost quota and wait in my sales; picked-up goods are shipped. */
export const ExchangeKind = { exchange: 1, pickUp: 2 } as const
