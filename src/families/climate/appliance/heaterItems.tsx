/*
 * Builds the list template for heaters, with a status card for one layout and a switch row for the
 * other. The result of `listItems` is spread last, so its keys win over the flags before it.
 */
import { mideaError } from '../../../core/errors/mideaError'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { listItems } from '../../../things/kits/lists'
import type { ListItemTemplate } from '../../../things/templates/template'

/**
 * Shared by both layouts.
 */
const look = { hideCornerIcon: true, customErrorConfig: mideaError }

/** Heaters aren't switched in passing: their cards only lead to their page. */
export const heaterItems: ListItemTemplate = {
  toggleAble: true,
  foreverLight: true,
  ...listItems(
    (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...look} />,
    (thing, navigation) => <SwitchRowListItemComponent {...{ thing, navigation }} {...look} />,
  ),
}
