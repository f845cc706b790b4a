type Value = string | number | undefined | Value[] | { [name: string]: Value }
export type Fields = Record<string, Value>

/** A list goes out as `ids[]=…`, a record as `memberdata[avatar]=…`. */
export function encode(fields: Fields) {
  const form = new URLSearchParams()
  const add = (name: string, value: Value) => {
    if (Array.isArray(value)) value.forEach((item) => add(`${name}[]`, item))
    else if (typeof value === 'object') for (const key in value) add(`${name}[${key}]`, value[key])
    else if (value !== undefined) form.append(name, String(value))
  }
  for (const name in fields) add(name, fields[name])
  return form
}
