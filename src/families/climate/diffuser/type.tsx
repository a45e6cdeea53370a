/*
 * Joins the protocol, picture, list items, settings, timers and scenes of the diffuser with uiid
 * 25 into one device type. The card and the row both take their status line from
 * `createStatusLine`, so the water level is drawn by the same code in either list.
 */
import type { Scheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { QXDeviceCard2 } from '../../../things/cards/cards'
import { DeviceStatusListItem } from '../../../things/cards/parts'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffScenes } from '../../../things/kits/scenes'
import { channelRecords, onOffSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import type { Thing } from '../../../things/model/Thing'
import { TimerSwitchOperation } from '../../../things/templates/TimerSwitchOperation'
import { DiffuserPicture } from '../appliance/pictures'
import { AromatherapyWaterLevelCardBottom } from './AromatherapyWaterLevel'
import { AROMATHERAPY_PROTOCOL } from './protocol'

/**
 * Returns a component, not an element: the thing is bound here, and the colour scheme comes in
 * only when `customOther` is called.
 */
const createStatusLine = (thing: Thing) => () => (
  <DeviceStatusListItem
    thing={thing}
    customWrapStyle={{ flexWrap: 'wrap', columnGap: HorizontalSize(20) }}
    customOther={(scheme: Scheme) => AromatherapyWaterLevelCardBottom.customCardBottom(thing, scheme)}
  />
)

/**
 * In `settings` and `timers` the spread comes first, so the entries written after it win over
 * shared ones of the same name. `endOperation` falls back to switching off only when the action is
 * undefined.
 */
export default deviceType({
  uiid: 25,
  name: '香薰机-default',
  printName: 'uiid_25_template',
  page: 'Uiid25_Aromatherapy_DetailScreen',
  protocol: AROMATHERAPY_PROTOCOL,
  icon: DiffuserPicture,
  list: listItems(
    (thing, navigation) => (
      <QXDeviceCard2 {...{ thing, navigation }} toggleAble bottomDesComponent={createStatusLine(thing)} />
    ),
    (thing, navigation) => (
      <SwitchRowListItemComponent {...{ thing, navigation }} toggleAble getCustomStatusComp={createStatusLine(thing)} />
    ),
  ),
  settings: {
    ...onOffSettings,
    deviceInnerLockScreen: 'DeviceInnerLockScreen',
    operateRecordTemplate: channelRecords(4),
  },
  features: ['S_LED'],
  timers: { ...onOffTimers, endOperation: (action = { switch: 'off' }) => TimerSwitchOperation.parse(action) },
  scenes: onOffScenes,
  more: oneSwitch,
})
