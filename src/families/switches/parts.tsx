/*
 * Builds the list items, hub rows, timers and scenes that switch types share, in one form for a
 * single channel and one for several. Items are functions that draw a thing when they get it with
 * its navigation. A timer template turns a stored action into an operation, hands that to an
 * editor and puts the action into words. The forms for several channels take the number of
 * channels from the thing's template where they need it.
 */
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXDeviceCard } from '../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../things/cards/channelRows'
import { StandaloneRowListItemComponent } from '../../things/cards/rows'
import { ChannelSwitchOperation } from '../../things/kits/channelSwitch/ChannelSwitchOperation'
import { MultiChannelSwitchTask } from '../../things/kits/channelSwitch/MultiChannelSwitchTask'
import { OnOffSceneOperation } from '../../things/kits/channelSwitch/OnOffSceneOperation'
import { SelectSwitchesOperation } from '../../things/kits/channelSwitch/SelectSwitchesOperation'
import { TimerSwitchOperationComponent } from '../../things/kits/channelSwitch/TimerSwitchOperationComponent'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import type {
  ListItemTemplate,
  Params,
  SceneTemplate,
  TimerOperation,
  TimerTemplate,
} from '../../things/templates/template'
import { TimerSwitchOperation } from '../../things/templates/TimerSwitchOperation'

/** The pieces that switches are made of; a type takes those that fit and adds its own. */

type Item = (thing: Thing, navigation: ScreenNavigation) => React.ReactNode

export const listItems = (card: Item, row: Item): ListItemTemplate => ({
  listItemComponent: card,
  standaloneRowListItemComponent: row,
})
/** Groups have no connection of their own to show. */
const card =
  (toggleAble: boolean): Item =>
  (thing, navigation) => <QXDeviceCard {...{ thing, navigation, toggleAble }} showOffOrOnline={!thing.groupThing} />
/**
 * toggleAble is fixed once when the items are built; the thing and the navigation come with each
 * drawing.
 */
const row =
  (toggleAble: boolean): Item =>
  (thing, navigation) => <StandaloneRowListItemComponent {...{ thing, navigation, toggleAble }} />
export const oneChannelItems = listItems(card(true), row(true))
/** For types that answer late or never: their rows only open the page. */
export const oneChannelItemsWithQuietRow = listItems(card(true), row(false))
/**
 * The card can't be toggled, as it stands for several channels; the row component gets no
 * toggleAble at all.
 */
export const channelItems = listItems(card(false), (thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} />
))

/** How it stands in the list of its hub. */
const inHub = (row: Item) => ({
  standaloneRowListItemComponent: { standaloneRowListItemComponent: row },
})
/**
 * The row of oneChannelItems with isDetailPage added.
 */
export const oneChannelInHub = inHub((thing, navigation) => (
  <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble isDetailPage />
))
export const channelsInHub = inHub((thing, navigation) => (
  <MultipleChannelRowListComponent {...{ thing, navigation }} isDetailPage />
))

/**
 * Only the word “on” counts as on; a missing switch is described as off.
 */
const describe = ({ switch: word }: Params): string => I18n.t(word === 'on' ? 'ON' : 'OFF')
const editor = (operation: TimerOperation) => <TimerSwitchOperationComponent operation={operation} />

/**
 * The default applies only when there is no action, so a new timer starts out turning the switch
 * on. Start and end of a period are parsed the same way.
 */
const parseOnOff = (action: Params = { switch: 'on' }): TimerOperation => TimerSwitchOperation.parse(action)
export const onOffTimers: TimerTemplate = {
  operation: parseOnOff,
  startOperation: parseOnOff,
  endOperation: parseOnOff,
  operationComponent: editor,
  listItemDescription: describe,
  timerScreenDescription: describe,
  outletAble: false,
}

/**
 * Without an action the operation starts with the first channel, outlet 0, turned on. The size
 * tells it how many channels the device has.
 */
const parseChannel = (action: Params = { switch: 'on', outlet: 0 }, { template }: Thing): TimerOperation =>
  ChannelSwitchOperation.parse(action, template.device.size)
/**
 * Keeps the editor and timerScreenDescription of onOffTimers, so the latter names no channel. What
 * follows the spread replaces the rest.
 */
export const channelTimers: TimerTemplate = {
  ...onOffTimers,
  operation: parseChannel,
  startOperation: parseChannel,
  endOperation: parseChannel,
  // A single channel needs no name. With more, { switch: 'on', outlet: 1 } gives the name of the
  // second channel, a space and the text for on.
  listItemDescription: (action, thing) =>
    thing.template.device.size === 1
      ? describe(action)
      : `${DeviceHelper.getDeviceChannelName(thing, action.outlet)} ${describe(action)}`,
  outletAble: true,
}

/**
 * One class serves as condition and as task, under the same key.
 */
export const onOffScenes: SceneTemplate = {
  conditionOperations: { [OnOffSceneOperation.ACTION_SWITCH_KEY]: OnOffSceneOperation },
  taskOperations: { [OnOffSceneOperation.ACTION_SWITCH_KEY]: OnOffSceneOperation },
  meanWhile: false,
}
/**
 * Here conditions and tasks have different classes, each under its own key. supportFlip belongs to
 * the task's key and is true for whatever it is asked about.
 */
export const channelScenes: SceneTemplate = {
  conditionOperations: { [SelectSwitchesOperation.ACTION_SWITCHES_KEY]: SelectSwitchesOperation },
  taskOperations: { [MultiChannelSwitchTask.ACTION_SWITCHES_KEY]: MultiChannelSwitchTask },
  otherOperationProps: { [MultiChannelSwitchTask.ACTION_SWITCHES_KEY]: { supportFlip: () => true } },
}
