import { observable } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { ValidateUtil } from '../../core/util/ValidateUtil'
import { uploadMdnsSwitchToServer } from '../timers/deviceTags'
import type { Thing } from './Thing'

const special = /[`~!@#$^&*()=|{}':;,\\[\].<>/?"！￥…（）—【】；：。，、？]/g

/** Each of a device's users has a switch of their own for control over the local network. */
class Util {
  @observable accessor mdnsSwitch: boolean | null = null

  filterSpecialWord(text: string): string {
    return text.replace(special, '')
  }
  getUserMdnsKey(account: string): string {
    const name = ValidateUtil._validateEmail(account.trim())
      ? this.filterSpecialWord(account).slice(0, 4)
      : account.slice(-4)
    return `m_${currentUserStore.apikey.slice(-4)}_${name}`
  }
  private get key(): string {
    return this.getUserMdnsKey(currentUserStore.phoneNumber || currentUserStore.email)
  }

  /** On unless the user has switched it off. */
  mdnsSymbolOpened({ tags }: Thing): boolean {
    return (tags?.mdnsTags[this.key] ?? 'on') === 'on'
  }
  /** Leaves the switches of the device's other users alone. */
  async enableMdnsSymbol(thing: Thing): Promise<void> {
    const { key } = this
    if (key in thing.tags.mdnsTags) return
    thing.tags.mdnsTags = { ...thing.tags.mdnsTags, [key]: 'on' }
    await uploadMdnsSwitchToServer(thing, 'mdnsTags', thing.tags.mdnsTags)
  }
}

export const MdnsSwitchUtil = new Util()
