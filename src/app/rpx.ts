/** A size that is known only at run time, in the unit of the styles. */
export const rpx = (size: number | string) => `calc(${size} * var(--rpx))`
