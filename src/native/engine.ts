// What every browser has and the engine of phones hasn't. Phone entries load it before the app.

const isAddress = /^(https?:\/\/[^\s/?#]|(?!https?:)[a-z][\w+.-]*:)/i

function copy<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copy) as T
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, copy(part)])) as T
}

/** For records: what they hold came as JSON. */
globalThis.structuredClone ??= copy
/** A phone's own `URL` takes any text, and says nothing. */
URL.canParse ??= (address) => isAddress.test(String(address))

export {}
