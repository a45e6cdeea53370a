import { mideaError } from '../../../core/errors/mideaError'
import { StatusDeviceCard } from '../../cards/cards'
import { SwitchRowListItemComponent } from '../../cards/rows'
import { listItems } from '../lists'
import type { ListItemTemplate } from '../../templates/template'

const look = { hideCornerIcon: true, customErrorConfig: mideaError }

/** Appliances that answer for themselves aren’t switched in passing: their cards only lead to their page. */
export const mideaItems: ListItemTemplate = {
  toggleAble: true,
  foreverLight: true,
  ...listItems(
    (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...look} />,
    (thing, navigation) => <SwitchRowListItemComponent {...{ thing, navigation }} {...look} />,
  ),
}
