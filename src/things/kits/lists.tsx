import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { QXDeviceCard } from '../cards/cards'
import { MultipleChannelRowListComponent } from '../cards/channelRows'
import { StandaloneRowListItemComponent } from '../cards/rows'
import type { Thing } from '../model/Thing'
import type { DeviceTemplate, ListItemTemplate } from '../templates/template'

/** Renders a device in a list, as a card or as a row. */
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

/** Card and row with a switch, for types with one channel. */
export const oneChannelItems = listItems(card(true), row(true))
/** A card with a switch, and a row that only opens the page: for types with one channel that answer late or never. */
export const oneChannelItemsWithQuietRow = listItems(card(true), row(false))
/** Card and row for types with several channels. The row has a switch for each. */
export const channelItems = listItems(card(false), (thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} />
))

/** The template fields for how a type is shown on the page of its hub. */
export const inHub = (item: Item): Pick<DeviceTemplate, 'standaloneRowListItemComponent'> => ({
  standaloneRowListItemComponent: { standaloneRowListItemComponent: item },
})
export const oneChannelInHub = inHub((thing, navigation) => (
  <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble isDetailPage />
))
export const channelsInHub = inHub((thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} isDetailPage />
))
