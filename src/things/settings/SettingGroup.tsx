import { observer } from 'mobx-react-lite'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenNavigation } from '../../core/module'
import { getSlot, hasRoute } from '../../core/registry'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { Group } from '../../ui/page/Group'
import type { Thing } from '../model/Thing'
import { maySee, placeOf } from './deviceRows'
import type { SettingItem } from './SettingItem'

let loaded: readonly SettingItem[] = []
/** The rows that `loadSettingItems` has loaded so far. */
export const getSettingItems = (): readonly SettingItem[] => loaded

/**
 * Loads the rows of all modules. If one fails, only its rows are missing; it is loaded again when the page is opened next.
 */
export async function loadSettingItems(): Promise<readonly SettingItem[]> {
  const files = await Promise.allSettled(getSlot('settingRows').map((load) => load()))
  loaded = files.flatMap((file) => {
    if (file.status === 'fulfilled') return file.value.default
    LogUtil.error('loadSettingItems ', (file.reason as Error)?.message)
    return []
  })
  return loaded
}

/** Whether the user may see the row: some rows of the section "device" are for the owner only. */
const isAllowed = (item: SettingItem, thing: Thing) => item.section !== 'device' || maySee(item.label, thing)
const getPlace = (item: SettingItem): number => (item.section === 'device' ? placeOf(item.label) : item.at)

/** Whether the device's settings have this row now. */
export function isOffered(item: SettingItem, thing: Thing): boolean {
  const { when, route, label } = item
  try {
    return (!route || hasRoute(route)) && isAllowed(item, thing) && when(thing)
  } catch (error) {
    LogUtil.error('setting ', String(label), ' ', (error as Error).message)
    return false
  }
}

interface Props {
  items: readonly SettingItem[]
  section: SettingItem['section']
  title?: TextKey
  thing: Thing
  navigation: ScreenNavigation
}

/** One section of a device's settings; hidden if it has no rows. */
export const SettingGroup = observer(function SettingGroup({ items, section, title, thing, navigation }: Props) {
  const offered = items.filter((item) => item.section === section && isOffered(item, thing))
  offered.sort((a, b) => getPlace(a) - getPlace(b))
  return (
    <Group title={title && I18n.t(title)}>
      {offered.map(({ label, Row }) => {
        const key = typeof label === 'function' ? label(thing) : label
        return <Row key={key} name={I18n.t(key)} thing={thing} navigation={navigation} />
      })}
    </Group>
  )
})
