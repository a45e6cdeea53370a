import {
  ELECTRIC_TYPE_DVD,
  ELECTRIC_TYPE_FAN,
  ELECTRIC_TYPE_LIGHT,
  ELECTRIC_TYPE_PROJECTOR,
  ELECTRIC_TYPE_STB,
  ELECTRIC_TYPE_TV,
  ELECTRIC_TYPE_TV_BOX,
} from '../../../connectivity/infrared/InfraredConstants'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import {
  AirVent,
  ChevronDown,
  ChevronLeft,
  ChevronRight,
  ChevronUp,
  Disc3,
  FastForward,
  Gauge,
  House,
  Info,
  Lightbulb,
  LogOut,
  Menu,
  MoveHorizontal,
  Pause,
  Play,
  Power,
  PowerOff,
  Fan,
  Projector,
  Rewind,
  SkipBack,
  SkipForward,
  Square,
  SunMedium,
  Timer,
  Tv,
  Undo2,
  VolumeX,
  Package,
  Wind,
} from '../../../ui/icons'
import type { Drawing } from '../../../ui/touch/QXImage'

interface Key {
  name: TextKey
  image?: Drawing
}
/** Keys with a fixed place on the drawn remote, by the names that the outside service for infrared codes has for them. */
export const keyTable: Readonly<Record<string, Key>> = {
  power: { name: 'YK_INFRARED_POWER', image: Power },
  poweroff: { name: 'OFF', image: PowerOff },
  menu: { name: 'YK_INFRARED_MENU', image: Menu },
  boot: { name: 'YK_INFRARED_BOOT', image: House },
  mute: { name: 'YK_INFRARED_MUTE', image: VolumeX },
  exit: { name: 'YK_INFRARED_EXIT', image: LogOut },
  info: { name: 'YK_INFRARED_INFO', image: Info },
  back: { name: 'YK_INFRARED_BACK', image: Undo2 },
  lightness: { name: 'YK_INFRARED_LIGHTNESS', image: SunMedium },
  switch: { name: 'YK_INFRARED_DVD_SWITCH', image: Disc3 },
  play: { name: 'YK_INFRARED_PLAY', image: Play },
  pause: { name: 'YK_INFRARED_PAUSE', image: Pause },
  stop: { name: 'YK_INFRARED_STOP', image: Square },
  previous: { name: 'YK_INFRARED_PREVIOUS', image: SkipBack },
  next: { name: 'YK_INFRARED_NEXT', image: SkipForward },
  rew: { name: 'YK_INFRARED_REWIND', image: Rewind },
  ff: { name: 'YK_INFRARED_FORWARD', image: FastForward },
  fanspeed: { name: 'AIR_CONDITION_FAN_SPEED', image: Gauge },
  mode: { name: 'YK_INFRARED_FAN_TYPE', image: Wind },
  timer: { name: 'FAN_TIMER_KEY', image: Timer },
  oscillation: { name: 'SHAKE', image: MoveHorizontal },
  up: { name: 'YK_INFRARED_UP', image: ChevronUp },
  down: { name: 'YK_INFRARED_DOWN', image: ChevronDown },
  left: { name: 'YK_INFRARED_LEFT', image: ChevronLeft },
  right: { name: 'YK_INFRARED_RIGHT', image: ChevronRight },
  'vol+': { name: 'YK_INFRARED_LOUDER' },
  'vol-': { name: 'YK_INFRARED_QUIETER' },
  'ch+': { name: 'YK_INFRARED_CHANNEL_UP' },
  'ch-': { name: 'YK_INFRARED_CHANNEL_DOWN' },
  'focus+': { name: 'YK_INFRARED_ZOOM_IN' },
  'focus-': { name: 'YK_INFRARED_ZOOM_OUT' },
}

/** Names of other common keys. */
const otherKeys: Readonly<Record<string, TextKey>> = {
  sleep: 'YK_INFRARED_SLEEP',
  source: 'YK_INFRARED_SOURCE',
  zoom: 'YK_INFRARED_PICTURE_SIZE',
  warmer: 'YK_INFRARED_WARMER',
  colder: 'YK_INFRARED_COLDER',
}
const maxAbbreviationLength = 2
/**
 * The name of a key for the user. Keys that the app doesn't know keep their own name: "page_up" becomes "Page up", "ok"
 * becomes "OK".
 */
export function nameKey(key: string): string {
  const name = lookUp(otherKeys, key) ?? lookUp(keyTable, key)?.name
  if (name) return I18n.t(name)
  if (key.length <= maxAbbreviationLength) return key.toUpperCase()
  return key.charAt(0).toUpperCase() + key.slice(1).replaceAll('_', ' ')
}

/** How the keys of a drawn remote are arranged. */
export interface Layout {
  /**
   * From left to right, each read from top to bottom. A word is a key; "volume", "channel" and "zoom" are steppers, "cross"
   * the pad of arrows; two words stand side by side. `poweroff` is there when the remote has it. Names stand below the
   * topmost keys, and below all where there is one column.
   */
  columns: readonly (readonly string[])[]
  hasDigits?: boolean
}
const light: Layout = { columns: [['power poweroff']] }
const layouts: Readonly<Record<number, Layout>> = {
  [ELECTRIC_TYPE_TV]: {
    columns: [
      ['power', 'volume', 'info'],
      ['menu', 'mute exit', 'cross'],
      ['boot', 'channel', 'back'],
    ],
    hasDigits: true,
  },
  [ELECTRIC_TYPE_STB]: {
    columns: [
      ['power', 'volume'],
      ['menu', 'cross'],
      ['boot', 'channel', 'back'],
    ],
    hasDigits: true,
  },
  [ELECTRIC_TYPE_TV_BOX]: { columns: [['power'], ['menu', 'volume', 'cross'], ['boot', 'back']] },
  [ELECTRIC_TYPE_PROJECTOR]: {
    columns: [
      ['power', 'volume', 'lightness'],
      ['poweroff menu', 'cross'],
      ['mute', 'zoom', 'exit'],
    ],
  },
  [ELECTRIC_TYPE_DVD]: {
    columns: [
      ['power', 'mute', 'stop', 'previous'],
      ['menu', 'volume', 'play', 'rew ff', 'cross'],
      ['switch', 'back', 'pause', 'next'],
    ],
    hasDigits: true,
  },
  [ELECTRIC_TYPE_FAN]: { columns: [['fanspeed mode', 'timer oscillation', 'power poweroff']] },
  [ELECTRIC_TYPE_LIGHT]: light,
}
export const getLayout = (tid: number): Layout => layouts[tid] ?? light

/** Pairs of keys for more and less. */
export const steppers: Readonly<Record<string, { keys: readonly [up: string, down: string]; text: TextKey }>> = {
  volume: { keys: ['vol+', 'vol-'], text: 'YK_INFRARED_VOLUME' },
  channel: { keys: ['ch+', 'ch-'], text: 'YK_INFRARED_CHANNEL' },
  zoom: { keys: ['focus+', 'focus-'], text: 'YK_INFRARED_ZOOM' },
}

interface Appliance {
  name: TextKey
  image: Drawing
}
/** The kinds of appliances, by the numbers that the outside service for infrared codes has for them. */
export const appliances: Readonly<Record<number, Appliance>> = {
  1: { name: 'YK_INFRARED_STB', image: Package },
  2: { name: 'YK_INFRARED_TV', image: Tv },
  3: { name: 'YK_INFRARED_DVD', image: Disc3 },
  5: { name: 'YK_INFRARED_PROJECTOR', image: Projector },
  6: { name: 'YK_INFRARED_FAN', image: Fan },
  7: { name: 'YK_INFRARED_AC', image: AirVent },
  8: { name: 'YK_INFRARED_LIGHT', image: Lightbulb },
  10: { name: 'YK_INFRARED_TV_BOX', image: Package },
}
