/** Server data as text, to see whether it has changed: without the time that is left, which always has. */
const textOf = (value: unknown) => JSON.stringify(value, (key, part) => (/^left\w*time$/.test(key) ? undefined : part))

/** Whether a row has come back as the member saw it. */
export const isUnchanged = (row: unknown, rows: unknown[]) => rows.some((newest) => textOf(newest) === textOf(row))
