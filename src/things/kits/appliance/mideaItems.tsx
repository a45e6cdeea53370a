import { mideaError } from '../../../core/errors/mideaError'
import { StatusDeviceCard } from '../../cards/cards'
import { DeviceOnOffStatusText } from '../../cards/parts'
import { SwitchRowListItemComponent } from '../../cards/rows'
import { listItems } from '../lists'
import type { Thing } from '../../model/Thing'
import type { ListItemTemplate } from '../../templates/template'

const look = { hideCornerIcon: true, customErrorConfig: mideaError }
const withStateText = (thing: Thing) => ({ getCustomStatusComp: () => <DeviceOnOffStatusText thing={thing} /> })

/** How Midea appliances look in device lists: without a switch, as they are switched on their own page only. */
export const mideaItems: ListItemTemplate = {
  foreverLight: true,
  ...listItems(
    (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...look} {...withStateText(thing)} />,
    (thing, navigation) => (
      <SwitchRowListItemComponent {...{ thing, navigation }} {...look} {...withStateText(thing)} />
    ),
  ),
}
