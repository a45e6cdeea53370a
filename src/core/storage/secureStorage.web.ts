import { base64 } from '@scure/base'
import { keyValue } from './keyValue'

const request = <T>(of: IDBRequest<T>) =>
  new Promise<T>((done, fail) => {
    of.onsuccess = () => done(of.result)
    of.onerror = () => fail(of.error)
  })

/** One key per browser profile; not extractable, so a copy of the stored values is worth nothing elsewhere. */
async function loadKey(): Promise<CryptoKey> {
  const opening = indexedDB.open('orvane-keys', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore('keys')
  const db = await request(opening)
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  // A read and a write in one transaction: two tabs opened at once still agree on one key.
  const keys = db.transaction('keys', 'readwrite').objectStore('keys')
  const found = await request<CryptoKey | undefined>(keys.get('secrets'))
  if (!found) await request(keys.add(made, 'secrets'))
  db.close()
  return found ?? made
}

let key: Promise<CryptoKey> | undefined
const getKey = () => (key ??= loadKey())

export const secureStorage = {
  async getItem(name: string): Promise<string | null> {
    const [iv, data] = ((await keyValue.getItem(`secure:${name}`)) ?? '').split('.')
    if (!iv || !data) return null
    const plain = await crypto.subtle.decrypt(
      { name: 'AES-GCM', iv: new Uint8Array(base64.decode(iv)) },
      await getKey(),
      new Uint8Array(base64.decode(data)),
    )
    return new TextDecoder().decode(plain)
  },
  async setItem(name: string, value: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await getKey(), new TextEncoder().encode(value))
    await keyValue.setItem(`secure:${name}`, `${base64.encode(iv)}.${base64.encode(new Uint8Array(data))}`)
  },
  removeItem: (name: string): Promise<void> => keyValue.removeItem(`secure:${name}`),
}
