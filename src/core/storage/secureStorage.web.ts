import { base64 } from '@scure/base'
import { report } from '../log/sink'
import { openDatabase, request } from './databases.web'
import { keyValue } from './keyValue'

/** The browser's key for secret values. It can't be exported, so copied values are useless elsewhere. */
async function loadKey(): Promise<CryptoKey> {
  const db = await openDatabase('orvane-keys', 'keys')
  try {
    const open = (mode: IDBTransactionMode) => db.transaction('keys', mode).objectStore('keys')
    const find = (keys: IDBObjectStore) => request<CryptoKey | undefined>(keys.get('secrets'))
    const known = await find(open('readonly'))
    if (known) return known
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    // A read and a write in one transaction: two tabs opened at once still agree on one key.
    const keys = open('readwrite')
    const found = await find(keys)
    if (!found) await request(keys.add(made, 'secrets'))
    return found ?? made
  } finally {
    db.close()
  }
}

let key: Promise<CryptoKey> | undefined
/** The key for secret values. The start of the app calls this early, as it takes a moment. */
export function getKey(): Promise<CryptoKey> {
  key ??= loadKey()
  key.catch(() => (key = undefined)) // the next one to ask tries again
  return key
}

/** Deciphers a stored text. Null if it is damaged, or its key is lost. */
async function decipher(text: string, cipherKey: CryptoKey): Promise<string | null> {
  try {
    const [iv, data] = text.split('.').map((part) => new Uint8Array(base64.decode(part)))
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, cipherKey, data!)
    return new TextDecoder().decode(plain)
  } catch (error) {
    report('error', `secureStorage: a text is lost: ${(error as Error).name}`)
    return null
  }
}

/** Keeps secret texts, enciphered, in the browser's storage. */
export const secureStorage = {
  /** The stored text, or null if there is none or it can never be read again. Throws if the storage fails. */
  async getItem(name: string): Promise<string | null> {
    const text = await keyValue.getItem(`secure:${name}`)
    return text ? decipher(text, await getKey()) : null
  },
  async setItem(name: string, value: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await getKey(), new TextEncoder().encode(value))
    await keyValue.setItem(`secure:${name}`, `${base64.encode(iv)}.${base64.encode(new Uint8Array(data))}`)
  },
  removeItem: (name: string): Promise<void> => keyValue.removeItem(`secure:${name}`),
}
