import { currentUserStore } from '../../core/session/CurrentUserStore'
import { I18n } from '../../core/texts/I18n'
import { isRecord, toList, toText } from '../../core/util/outside'
import type { DeviceTemplate, Params } from '../templates/template'
import { countChannels, nameChannel } from './countChannels'
import { withWatchedFields } from './watchedFields'

/** A channel's own name (`name`), and its default one (`title`). */
export interface ChannelName {
  id: number
  title: string
  name: string
}
/** A button that a device shows beside its picture. Without a name it is called "Button 1" and so on, in the phone's language. */
export interface Button {
  /** Sent to the device as `key` when the button is pressed. */
  readonly id: number
  name?: string
  iconIndex: number
}
interface ButtonConfig extends Button {
  title?: string
  name: string
}
/** A kind of picture that the user may choose for a device; "default" is the type's own. */
export type DeviceIconType = any // a number, or "default"
/** A remote that a radio hub has learned; each button holds one channel with its label. */
export interface RfRemote {
  name: string
  /** The kind of remote, such as "6" for an alarm remote. */
  remote_type: string
  buttonName: Record<string, string>[]
}
/** Something that was set, and when. */
interface Stamped<T> {
  value: T
  timestamp?: number
}

const none = Object.freeze({}) // the value of tags that aren't set, the same object for all devices
/** Tags that are read as they are, and their values until they are set. */
const plainTags = {
  deviceIconType: 'default' as DeviceIconType,
  /** Channels shown as things of their own, with their room, and the icon types of these. */
  channelSplit: none as Params,
  channelSplitIcon: none as Record<string, DeviceIconType>,
  /** For each user, whether the device may be controlled over the local network. */
  mdnsTags: none as Record<string, string>,
  /** Names of learned remotes by address. Newer names are in `remote_name_map`. */
  remote_name: none as Record<string, string>,
  /** Names of learned remotes by channel, then by address. */
  remote_name_map: none as Record<string, Record<string, string>>,
  /** Names of a doorbell's accessories, by their key. */
  subDevNames: none as Record<string, string>,
  /** The pictures in a radiator valve's schedule, by day. */
  scheduleIconIds: none as Params,
  /** The favourite positions of a curtain or shutter. */
  percentPreferences: undefined as Record<string, number> | undefined,
  /** Whether the user has been through a motor's first setup. */
  finishQuickSetting: undefined as boolean | undefined,
  curtainType: undefined as number | undefined,
  /** Whether the app's buttons for a door are locked. */
  isLock: undefined as Stamped<boolean> | undefined,
  /** For how many seconds a door's motor runs. */
  runningTime: undefined as Stamped<number> | undefined,
  /** The price of electricity that the user has set for a meter. No page uses it. */
  rate: undefined as any,
  /** The user's own colours for a light. No page uses it. */
  customColors: undefined as any,
  /** The state of a ceiling fan by the last commands, as it never reports one. */
  functionCheckOrNot: undefined as any,
}
/** Names of setter methods, each with the tag that it changes. */
const setters = {
  setDeviceIconType: 'deviceIconType',
  setChannelSplit: 'channelSplit',
  setSubDevNames: 'subDevNames',
  setScheduleIconIds: 'scheduleIconIds',
  setPercentPreferences: 'percentPreferences',
  setQuickSetting: 'finishQuickSetting',
  setIsLock: 'isLock',
  setRunningTime: 'runningTime',
  setRate: 'rate',
  setCustomColors: 'customColors',
  setFunctionCheckOrNot: 'functionCheckOrNot',
} as const
type PlainTags = typeof plainTags
type Setters = { [S in keyof typeof setters]: (value: PlainTags[(typeof setters)[S]]) => void }

/** The ending in the names of tags that belong to the signed-in user alone. */
export const getUserEnding = (): string => {
  const { apikey, phoneNumber, email } = currentUserStore
  return `${apikey.slice(-4)}_${(phoneNumber || email).slice(-4)}`
}
/**
 * Finds the signed-in user's entry among those of all users. It may still be stored under the account's earlier e-mail address
 * or phone number.
 */
export function findOwn<T>(entries: Readonly<Record<string, T>>, key: string): T | undefined {
  if (key in entries) return entries[key]
  const mark = `_${currentUserStore.apikey.slice(-4)}_`
  const start = key.slice(0, key.indexOf(mark) + mark.length)
  if (!start.endsWith(mark) || mark === '__') return undefined
  const former = Object.keys(entries).findLast((one) => one.startsWith(start))
  return former === undefined ? undefined : entries[former]
}
/** The tag that holds the light mode the user has chosen. */
const getDiyKey = (): string => `current_diy_rgb_${getUserEnding()}`

/** The name of a button that the user hasn't named. */
export const getButtonTitle = (place: number): string => I18n.t('BUTTON_NUMBER', { number: place + 1 })

const defaultKeys = [0, 1, 2, 3]
/** The buttons of a device in the user's order. One that was stored without a key gets the first that no other has. */
export function readButtons(config: unknown): readonly Button[] {
  const stored = toList<Partial<Button>>(config).filter(isRecord)
  const free = [...defaultKeys, ...stored.map((_, place) => defaultKeys.length + place)].filter(
    (key) => !stored.some(({ id }) => id === key),
  )
  if (!stored.length) return defaultKeys.map((id) => ({ id, iconIndex: 0 }))
  return stored.map((button) => ({ iconIndex: 0, ...button, id: button.id ?? free.shift()! }))
}

/** The tags as the cloud sends them. Below, it gets a field and a setter for each of the `plainTags`. */
class Tags extends withWatchedFields({ raw: {} as Params }) {
  /** Stores changes for the next start; set by the store that has the device. */
  keep?: (tags: Params) => void

  constructor(raw?: Params) {
    super()
    if (raw) this.raw = raw
  }
  /** Changes the given tags; others stay. */
  merge(tags: Params): void {
    this.raw = { ...this.raw, ...tags }
    this.keep?.(tags)
  }
}
for (const [key, otherwise] of Object.entries(plainTags))
  Object.defineProperty(Tags.prototype, key, {
    get(this: Tags) {
      const value = this.raw[key] ?? otherwise
      return otherwise !== none || isRecord(value) ? value : none
    },
    set(this: Tags, value: unknown) {
      this.merge({ [key]: value })
    },
  })
for (const [name, key] of Object.entries(setters))
  Object.assign(Tags.prototype, {
    [name](this: Tags, value: unknown) {
      this.merge({ [key]: value })
    },
  })

/**
 * Settings of a device that the cloud keeps beside its state, one key each. Setters change this copy; call them once the cloud
 * has accepted the change.
 */
export class DeviceTags extends (Tags as new (raw?: Params) => Tags & PlainTags & Setters) {
  constructor(
    raw: Params | undefined,
    private readonly template: DeviceTemplate,
    private readonly getState: () => Params = () => none,
  ) {
    super(raw)
  }

  /** Changes tags that only a plug-in knows. */
  setDynamicTags(tags: Params): void {
    this.merge(tags)
  }
  setChannelNames(names: readonly string[]): void {
    this.merge({ qx_channel_name: names })
  }

  get channelName(): ChannelName[] {
    const { listItemTemplate } = this.template
    const names = toList(this.raw['qx_channel_name']).map(toText)
    return Array.from({ length: countChannels(this.template, this.getState()) }, (_, id) => {
      const title = nameChannel(this.template, id)
      return {
        id,
        title,
        name: names[id] || (names.length ? title : (listItemTemplate.getDefaultChannelName?.(id) ?? title)),
      }
    })
  }
  get buttonIconConfig(): ButtonConfig[] {
    return readButtons(this.raw['qx_button_config']).map((button, index) => {
      const title = getButtonTitle(index)
      const name = toText(button.name)
      return name ? { ...button, name } : { ...button, title, name: title }
    })
  }
  /** The remotes that a radio hub has learned. */
  get zyx_info(): RfRemote[] {
    return toList(this.raw['zyx_info'])
      .filter(isRecord)
      .map((remote) => ({
        ...remote,
        name: toText(remote['name']),
        remote_type: toText(remote['remote_type']),
        buttonName: toList(remote['buttonName']).filter(isRecord),
      }))
  }
  set zyx_info(remotes: RfRemote[]) {
    this.merge({ zyx_info: remotes })
  }
  /** The number of the light mode that the signed-in user has chosen. */
  get currentDiyModeId(): number {
    return findOwn(this.raw, getDiyKey()) ?? 0
  }
  set currentDiyModeId(id: number) {
    this.merge({ [getDiyKey()]: id })
  }
}
