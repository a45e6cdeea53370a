import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { QXDeviceCard } from '../cards/cards'
import { MultipleChannelRowListComponent } from '../cards/channelRows'
import { StandaloneRowListItemComponent } from '../cards/rows'
import type { Thing } from '../model/Thing'
import type { DeviceTemplate, ListItemTemplate } from '../templates/template'

/** How a type is shown in lists: as a card, as a row, and as a row in the list of its hub. */

export type Item = (thing: Thing, navigation: ScreenNavigation) => ReactNode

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

export const oneChannelItems = listItems(card(true), row(true))
/** For types that answer late or never: their rows only open the page. */
export const oneChannelItemsWithQuietRow = listItems(card(true), row(false))
export const channelItems = listItems(card(false), (thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} />
))

export const inHub = (item: Item): Pick<DeviceTemplate, 'standaloneRowListItemComponent'> => ({
  standaloneRowListItemComponent: { standaloneRowListItemComponent: item },
})
export const oneChannelInHub = inHub((thing, navigation) => (
  <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble isDetailPage />
))
export const channelsInHub = inHub((thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} isDetailPage />
))
