import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { QXDeviceCard } from '../cards/cards'
import { MultipleChannelRowListComponent } from '../cards/channelRows'
import { StandaloneRowListItemComponent } from '../cards/rows'
import type { Thing } from '../model/Thing'
import type { DeviceTemplate, ListItemTemplate } from '../templates/template'

/** Draws a device in a list, as a card or as a row. */
export type Item = (thing: Thing, navigation: ScreenNavigation) => ReactNode

/** Makes the template for lists from a card and a row. */
export const listItems = (card: Item, row: Item): ListItemTemplate => ({
  listItemComponent: card,
  standaloneRowListItemComponent: row,
})
const card =
  (toggleAble: boolean): Item =>
  (thing, navigation) => <QXDeviceCard {...{ thing, navigation, toggleAble }} />
const row =
  (toggleAble: boolean): Item =>
  (thing, navigation) => <StandaloneRowListItemComponent {...{ thing, navigation, toggleAble }} />

/** For types with one channel: card and row have a switch. */
export const oneChannelItems = listItems(card(true), row(true))
/** For types with one channel that answer late or never: the row has no switch, and only opens the page. */
export const oneChannelItemsWithQuietRow = listItems(card(true), row(false))
/** For types with several channels: the row has a switch for each. */
export const channelItems = listItems(card(false), (thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} />
))

/** How a type is drawn on the page of its hub. */
export const inHub = (item: Item): Pick<DeviceTemplate, 'standaloneRowListItemComponent'> => ({
  standaloneRowListItemComponent: { standaloneRowListItemComponent: item },
})
export const oneChannelInHub = inHub((thing, navigation) => (
  <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble isDetailPage />
))
export const channelsInHub = inHub((thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} isDetailPage />
))
