import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** The stored entries about the user. Those about the home aren't copied, so each journey loads it. */
const kept = [
  'APP_5_0_GUIDE',
  'HOME_5_0_GUIDE',
  'ColorSchemeLocalKey',
  'LAST_SELECT_LANGUAGE',
  'current_locale',
  'has_current_user',
  'has_data_masking',
  'has_user_map',
  'region_mapping',
  'secure:current_user',
  'secure:data_masking',
  'secure:user_map',
  'setting_store',
]
export type Entries = (readonly [name: string, value: string])[]

/** Runs in the page: reads entries and decrypts the secrets, or encrypts and stores the given `entries`. */
const exchangeEntries = async ({ names, entries }: { names: string[]; entries?: Entries }): Promise<Entries> => {
  const waitForResult = <T>(request: IDBRequest<T>) =>
    new Promise<T>((done, fail) => {
      request.onsuccess = () => done(request.result)
      request.onerror = () => fail(request.error)
    })
  const openDatabase = (name: string, store: string) => {
    const opening = indexedDB.open(name, 1)
    opening.onupgradeneeded = () => opening.result.createObjectStore(store)
    return waitForResult(opening)
  }
  const keys = await openDatabase('orvane-keys', 'keys')
  let key = await waitForResult<CryptoKey | undefined>(keys.transaction('keys').objectStore('keys').get('secrets'))
  if (!key) {
    key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    await waitForResult(keys.transaction('keys', 'readwrite').objectStore('keys').put(key, 'secrets'))
  }
  const toBytes = (text: string) => Uint8Array.from(atob(text), (sign) => sign.charCodeAt(0))
  const toText = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
  const decryptText = async (text: string) => {
    const [iv, data] = text.split('.').map(toBytes)
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, key, data!))
  }
  const encryptText = async (text: string) => {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text))
    return `${toText(iv)}.${toText(new Uint8Array(data))}`
  }
  const isSecret = (name: string) => name.startsWith('secure:')
  const store = await openDatabase('orvane', 'entries')
  const readEntry = async (name: string) => {
    const value = await waitForResult<string | undefined>(store.transaction('entries').objectStore('entries').get(name))
    return value === undefined ? [] : [[name, isSecret(name) ? await decryptText(value) : value] as const]
  }
  const found = entries ?? (await Promise.all(names.map(readEntry))).flat()
  for (const [name, value] of entries ?? []) {
    const text = isSecret(name) ? await encryptText(value) : value
    await waitForResult(store.transaction('entries', 'readwrite').objectStore('entries').put(text, name))
  }
  for (const one of [keys, store]) one.close()
  return found
}

/** Reads the entries about the user once the phone has stored all of them. Fails with the names of missing ones. */
export async function readUser(phone: Page): Promise<Entries> {
  let entries: Entries = []
  const findMissing = async () => {
    entries = await phone.evaluate(exchangeEntries, { names: kept })
    return kept.filter((name) => !entries.some(([found]) => found === name))
  }
  await expect.poll(findMissing).toEqual([])
  return entries
}
/** Returns the entries with these tokens in place of the old ones, as each phone needs its own. */
export function replaceTokens(entries: Entries, tokens: { at: string; rt: string }): Entries {
  const { at, rt } = JSON.parse(entries.find(([name]) => name === 'secure:current_user')![1])
  return entries.map(([name, text]) => [name, text.replaceAll(at, tokens.at).replaceAll(rt, tokens.rt)])
}
/** Stores the entries about a user. Call it before the app starts. */
export const writeUser = (phone: Page, entries: Entries): Promise<unknown> =>
  phone.evaluate(exchangeEntries, { names: kept, entries })
