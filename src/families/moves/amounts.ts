/** A typed amount, if it is a whole number above 0; else nothing is left of it. */
export const wholeAmount = (text: string) => (/^\d+$/.test(text) && Number(text) > 0 ? text : '')
