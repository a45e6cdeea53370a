/*
 * Joins two sources into the list of types: the table here gives headings and names, the template
 * registry tells which types listen to the phone and gives their pictures. A type is listed only
 * if both have it, and a heading left without types is dropped.
 */
import type { TextKey } from '../../../core/texts/I18n'
import { DeviceTemplateRegistry } from '../../../things/templates/DeviceTemplateRegistry'
import type { Picture } from '../../../ui/touch/QXImage'

/** A type of device that the phone controls like a remote. */
export interface RemoteType {
  uiid: number
  name: TextKey
  icon: Picture
}
/** Types of devices under one heading of the list. */
export interface RemoteGroup {
  title: TextKey
  types: RemoteType[]
}

/**
 * A template whose number isn't in this table stays unlisted.
 */
const groups: readonly { title: TextKey; names: Record<number, TextKey> }[] = [
  {
    title: 'REMOTE_TYPES_SWITCHES',
    names: {
      6666: 'REMOTE_TYPE_RECEIVER',
      6667: 'REMOTE_TYPE_RECEIVER_2',
      6668: 'REMOTE_TYPE_RECEIVER_3',
      118: 'REMOTE_TYPE_SWITCH',
    },
  },
  {
    title: 'REMOTE_TYPES_LAMPS',
    names: {
      123: 'REMOTE_TYPE_WHITE',
      124: 'REMOTE_TYPE_COLOUR',
      125: 'REMOTE_TYPE_BOTH',
      148: 'REMOTE_TYPE_SUPPORT',
      164: 'REMOTE_TYPE_PLANTS',
      166: 'REMOTE_TYPE_SCENES',
      183: 'REMOTE_TYPE_WHITE_PRESETS',
      184: 'REMOTE_TYPE_COLOUR_PRESETS',
    },
  },
  {
    title: 'REMOTE_TYPES_FANS',
    names: { 152: 'REMOTE_TYPE_FAN', 169: 'REMOTE_TYPE_FAN_SMALL', 189: 'REMOTE_TYPE_FAN_CEILING' },
  },
  {
    title: 'REMOTE_TYPES_DOORS',
    names: { 131: 'REMOTE_TYPE_GATE', 213: 'REMOTE_TYPE_DOOR_LOCK', 214: 'REMOTE_TYPE_DOOR_LIGHT' },
  },
]

/** The types of devices that only receive signals from the phone's Bluetooth. Remotes aren't among them. */
export function getRemoteGroups(): RemoteGroup[] {
  // Pictures by type; if two rows share a number, the later one wins.
  const listening = new Map<number, Picture>()
  for (const { uiid, default: template } of DeviceTemplateRegistry.getRows()) {
    const { wave, isRemoteSubDevice } = template.device
    if (template.icon && String(wave) === 'bleRemote' && !isRemoteSubDevice) listening.set(uiid, template.icon)
  }
  const known = groups.map(({ title, names }) => {
    // Keys are strings while the map has numbers, so unconverted they would match nothing. Integer
    // keys come in ascending order: 118 is listed before 6666, though written after it.
    const uiids = Object.keys(names).map(Number)
    const types = uiids.flatMap((uiid) => {
      const icon = listening.get(uiid)
      return icon ? [{ uiid, name: names[uiid]!, icon }] : []
    })
    return { title, types }
  })
  return known.filter(({ types }) => types.length)
}
