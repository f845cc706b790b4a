type Value = string | number | false | null | undefined | Value[] | { [name: string]: Value }
export type Fields = Record<string, Value>

/**
 * Every field that is written is sent, one without a value as the empty text: to leave a field out, don't write its
 * key. A list goes out as `ids[]=…`, a record as `memberdata[avatar]=…`.
 */
export function encode(fields: Fields) {
  const form = new URLSearchParams()
  const add = (name: string, value: Value) => {
    if (Array.isArray(value)) value.forEach((item) => add(`${name}[]`, item))
    else if (value && typeof value === 'object') for (const key in value) add(`${name}[${key}]`, value[key])
    else form.append(name, value === false ? '' : String(value ?? ''))
  }
  for (const name in fields) add(name, fields[name])
  return form
}
