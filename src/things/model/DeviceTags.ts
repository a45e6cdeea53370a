import { I18n } from '../../core/texts/I18n'
import type { DeviceTemplate, Params } from '../templates/template'

export interface ChannelName {
  id: number
  title: string
  name: string
}

/** What the user has set for a device beside its state: the cloud keeps it with the device, one key at a time. */
export class DeviceTags {
  channelName: ChannelName[]
  readonly raw: Params

  constructor(raw: Params | undefined, template: DeviceTemplate) {
    this.raw = raw ?? {}
    this.channelName = this._createChannelInfo(template)
  }

  private _createChannelInfo({ device, listItemTemplate }: DeviceTemplate): ChannelName[] {
    const names = this.raw['qx_channel_name'] as string[] | undefined
    return Array.from({ length: device.size ?? 0 }, (_, id) => {
      const title = `${I18n.t('channel')}${id + 1}`
      return { id, title, name: names ? (names[id] ?? title) : (listItemTemplate.getDefaultChannelName?.(id) ?? title) }
    })
  }
}
