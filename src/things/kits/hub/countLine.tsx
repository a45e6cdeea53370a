import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { QXDeviceCard2 } from '../../cards/cards'
import { type BottomProps, DeviceOfflineLabel, StatusLine } from '../../cards/parts'
import { DescriptionRowListItemComponent } from '../../cards/rows'
import { isStateCurrent } from '../../model/stateAge'
import type { Thing } from '../../model/Thing'
import type { ListItemTemplate } from '../../templates/template'
import { listItems } from '../lists'
import { findListed } from './subDevices'

const describeCount = (hub: Thing): string => I18n.t('ADDED_DEVICES', { count: findListed(hub).length })

interface Options {
  /** Whether the phone reaches the hub without the cloud. */
  isNear?(thing: Thing): boolean
}
/** Creates the line with the number of a hub's devices, for below the hub's name. */
export const countLine = ({ isNear = () => false }: Options = {}) =>
  observer(function SubDeviceCount({ thing }: BottomProps) {
    if (thing.groupThing) return null
    const isReached = isStateCurrent(thing) && (thing.online || isNear(thing))
    return isReached ? <StatusLine text={describeCount(thing)} /> : <DeviceOfflineLabel thing={thing} />
  })

/** Whether the phone reaches the hub over the local network. */
export const isOnLan = ({ mdns }: Thing): boolean => mdns
/** Whether the phone reaches the hub over the local network or by Bluetooth advertisements. */
export const isOnLanOrAir = ({ mdns, protocol }: Thing): boolean => mdns || Boolean(protocol.advertising)

/** Card and row of a hub, which has nothing to switch. */
export function hubItems(options?: Options): ListItemTemplate {
  const Line = countLine(options)
  return listItems(
    (thing, navigation) => (
      <QXDeviceCard2 {...{ thing, navigation }} bottomDesComponent={() => <Line thing={thing} />} />
    ),
    (thing, navigation) => <DescriptionRowListItemComponent {...{ thing, navigation }} bottomDesComponent={Line} />,
  )
}
