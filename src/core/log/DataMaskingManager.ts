import { maxSecrets } from '../config/logging'
import { secrets } from '../session/secrets'
import { StorageKeys } from '../storage/StorageKeys'
import { md5Hex } from '../util/crypto'
import { report, waiting } from './sink'

const isText = (value: unknown): value is string => typeof value === 'string' && value.trim() !== ''
const logFailure = (what: string) => (error: unknown) =>
  report('warn', 'DataMaskingManager ', what, ' ', (error as Error)?.name)

/** The ways in which a secret may appear in a log line: as it is, or escaped as in JSON. */
const getForms = (secret: string) =>
  [...new Set([secret, JSON.stringify(secret).slice(1, -1)])].map((form) => ({ form, secret }))

/** Hides tokens and passwords in the log. The list of them is kept, oldest first. */
class DataMaskingManagerClass {
  maskingList: string[] = []
  /** Whether the stored list was read. No log file is written before. */
  setuped = false
  private forms: ReturnType<typeof getForms> = []
  private readonly MD5CacheMap = new Map<string, string>()
  private loading?: Promise<void>

  /** Returns the manager itself, for callers that expect a singleton's getter. */
  getInstance(): this {
    return this
  }

  init(): Promise<void> {
    return (this.loading ??= this.load())
  }

  private async load(): Promise<void> {
    const list = await secrets.get<unknown>(StorageKeys.DATA_MASKING)
    if (Array.isArray(list)) this.setList(list.filter(isText))
    this.setuped = true
  }

  private setList(list: string[]): void {
    // Entries that still wait may hold a string that is about to leave the list.
    for (const entry of waiting) entry.source = this.maskingString(entry.source)
    this.maskingList = list
    // The longest first: a shorter one inside it would leave the rest of it readable.
    this.forms = list.flatMap(getForms).sort((a, b) => b.form.length - a.form.length)
  }

  private save(): Promise<void> {
    return secrets.replace(StorageKeys.DATA_MASKING, () => this.maskingList).catch(logFailure('cannot save the list'))
  }

  /** Adds texts that are to be hidden in the log. */
  async addSensitiveData(list: readonly unknown[]): Promise<void> {
    if (!Array.isArray(list)) return report('warn', 'DataMaskingManager ', 'expects a list')
    await this.init()
    const added = [...new Set(list.filter(isText))].filter((secret) => !this.maskingList.includes(secret))
    if (!added.length) return
    this.setList([...this.maskingList, ...added].slice(-maxSecrets))
    await this.save()
  }

  /** Lets texts appear in the log again. */
  async removeSensitiveData(list: readonly string[]): Promise<void> {
    await this.init()
    this.setList(this.maskingList.filter((secret) => !list.includes(secret)))
    await this.save()
  }

  /** The user has signed out: forgets the tokens and passwords that were to be masked. */
  async clear(): Promise<void> {
    await this.init()
    this.setList([])
    this.MD5CacheMap.clear()
    await secrets.delete(StorageKeys.DATA_MASKING).catch(logFailure('cannot delete the list'))
  }

  /** The text with a digest in place of every listed string. */
  maskingString(text: string): string {
    for (const { form, secret } of this.forms)
      if (text.includes(form)) text = text.replaceAll(form, this.getMD5String(secret))
    return text
  }

  /** The digest that replaces a secret in the log. */
  getMD5String(text: string): string {
    let digest = this.MD5CacheMap.get(text)
    if (!digest) {
      try {
        digest = md5Hex(text)
      } catch {
        return '*********'
      }
      this.MD5CacheMap.set(text, digest)
    }
    return digest
  }
}

export const DataMaskingManager = new DataMaskingManagerClass()
