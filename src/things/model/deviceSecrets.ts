import type { ServerItem } from '../templates/template'

type ItemData = ServerItem['itemData']

/** Keys to a device or its pictures: the name each is stored by, and where it stands in the record. */
const places = [
  { name: '', path: ['devicekey'] },
  { name: 'p2p ', path: ['params', 'partnerDevice', 'p2pPasswd'] },
  { name: 'partner ', path: ['params', 'partnerDevice', 'partnerInfo', 'ezToken'] },
  { name: 'stream user ', path: ['params', 'rtspUserName'] },
  { name: 'stream password ', path: ['params', 'rtspPassword'] },
] as const

/** The names of all secret fields. */
export const secretFields: readonly string[] = places.map(({ path }) => path.at(-1)!)

const read = (record: any, path: readonly string[]): unknown => path.reduce((part, key) => part?.[key], record)
/** Returns a copy of the record with this value at the path, or without the field if there is no value. */
function write(record: any, [key, ...rest]: readonly string[], value?: string): any {
  if (rest.length) return { ...record, [key!]: write(record[key!], rest, value) }
  const { [key!]: _, ...others } = record
  return value === undefined ? others : { ...others, [key!]: value }
}

/** The secrets of a record, each with the name that it is stored by. */
export const findSecrets = (itemData: ItemData): [name: string, secret: string][] =>
  places.flatMap(({ name, path }) => {
    const secret = read(itemData, path)
    return secret && itemData.deviceid ? [[`${name}${itemData.deviceid}`, String(secret)] as [string, string]] : []
  })
/** A copy of the record without its secrets. */
export const withoutSecrets = (itemData: ItemData): ItemData =>
  places.reduce((data, { path }) => (read(data, path) === undefined ? data : write(data, path)), itemData)
/** Puts the secrets back into a record. One whose surrounding fields are gone is left out. */
export const withSecrets = (itemData: ItemData, secrets: Readonly<Record<string, string>>): ItemData =>
  places.reduce((data, { name, path }) => {
    const secret = secrets[`${name}${itemData?.deviceid}`]
    return secret && read(data, path.slice(0, -1)) ? write(data, path, secret) : data
  }, itemData)
