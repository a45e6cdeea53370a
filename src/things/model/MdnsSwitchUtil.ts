import { computed, observable } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { toRecord } from '../../core/util/outside'
import { ValidateUtil } from '../../core/util/ValidateUtil'
import { nativeSleep } from '../../native/timers'
import { changeTags } from '../changes/changeTag'
import { findOwn } from './DeviceTags'
import type { Thing } from './Thing'

const specialCharacters = /[`~!@#$^&*()=|{}':;,\\[\].<>/?"！￥…（）—【】；：。，、？]/g

const gatherTime = 2000
const batchSize = 100

/** Switches for control over the local network. Each user of a device has their own. */
class Util {
  /** Whether control over the local network is switched on; null while that is unknown. No page uses it. */
  @observable accessor mdnsSwitch: boolean | null = null

  filterSpecialWord(text: string): string {
    return text.replace(specialCharacters, '')
  }
  /** The key of a user's switch in the tag `mdnsTags`, by e-mail address or phone number. */
  getUserMdnsKey(account: string): string {
    const name = ValidateUtil._validateEmail(account.trim())
      ? this.filterSpecialWord(account).slice(0, 4)
      : account.slice(-4)
    return `m_${currentUserStore.apikey.slice(-4)}_${name}`
  }
  /** The key of the signed-in user's switch. Cached, as every device of a home needs it. */
  @computed({ keepAlive: true }) get key(): string {
    return this.getUserMdnsKey(currentUserStore.phoneNumber || currentUserStore.email)
  }

  /** Whether the user allows local control of the device. They do unless they have switched it off. */
  mdnsSymbolOpened({ tags }: Thing): boolean {
    return (findOwn(tags?.mdnsTags ?? {}, this.key) ?? 'on') === 'on'
  }
  /** Adds the user's switch to a device that has none, turned on. Those of the device's other users stay. */
  async enableMdnsSymbol(thing: Thing): Promise<void> {
    const name = `${this.key} ${thing.deviceid}`
    if (this.key in thing.tags.mdnsTags || this.asked.has(name)) return
    this.asked.add(name) // a home that is loaded again brings new records of the same devices
    this.added.set(thing.deviceid, thing)
    await (this.uploading ??= this.upload())
  }

  /** Devices without a switch of this user. In a new home that is all of them, so they are uploaded together. */
  private readonly added = new Map<string, Thing>()
  /** Switches that were uploaded already, by user and device. */
  private readonly asked = new Set<string>()
  private uploading?: Promise<void>
  /** Uploads the switches of all `added` devices, after a moment in which more may come. */
  private async upload(): Promise<void> {
    await nativeSleep(gatherTime)
    this.uploading = undefined
    const things = [...this.added.values()]
    this.added.clear()
    for (let from = 0; from < things.length; from += batchSize)
      await this.addTo(things.slice(from, from + batchSize)).catch((failure: Partial<Result>) =>
        LogUtil.info('MdnsSwitchUtil ', 'not kept ', failure?.error),
      )
  }
  /** Writes the user's switch to the cloud. The tag holds the switches of all users, so it is read again before. */
  private async addTo(things: readonly Thing[]): Promise<void> {
    const { key } = this
    await changeTags(things, 'mdnsTags', (raw) => {
      const all = toRecord(raw)
      return key in all ? undefined : { ...all, [key]: findOwn(all, key) ?? 'on' }
    })
  }
}

export const MdnsSwitchUtil = new Util()
