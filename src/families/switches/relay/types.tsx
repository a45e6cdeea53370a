/*
 * Describes two device types, uiid 126 and 165, by spreading one shared `relay` object into
 * `switchType`, so that they differ only in uiid, name, page and protocol. The shared part brings
 * the list items, settings, timers, scenes and picture, and the `open` hook that may show the
 * choice of what is connected. For both types the state behind these is read through
 * `HBKN_M8_PROTOCOL`: INIT_SETTING decides whether that choice is shown, and WORK_MODE picks the
 * picture.
 */
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { QXDeviceCard } from '../../../things/cards/cards'
import { StatusLine } from '../../../things/cards/parts'
import { DualM8ActionFilter, getDualM8ActionStr } from '../../../things/history/deviceRecords'
import { listItems } from '../../../things/kits/lists'
import { moving } from '../../../things/kits/motor/moving'
import {
  HBKN_M8_NYPQ_PROTOCOL,
  HBKN_M8_PROTOCOL,
  isSwitch,
  WorkMode,
} from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { describeMoved } from '../../../things/kits/relay/relayDrive'
import { MultipleCustomRowListItemComponent } from '../../../things/kits/relay/RelayRow'
import { channelSettings } from '../../../things/kits/settings'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { later } from '../../../things/templates/later'
import { MeterPicture, RelayPicture } from '../../../things/templates/pictures'
import type { Picture } from '../../../things/templates/template'
import { switchType, withCycles } from '../switchType'
import { relayTimers } from './timers'

/** The value of `INIT_SETTING` once the owner has chosen what is connected. */
const ready = 1

/** Opens the choice of what is connected, if the relay is new. Each relay of a group has its own. */
function openWorkMode(navigation: ScreenNavigation, thing: Thing): boolean {
  // A relay counts as new until INIT_SETTING is exactly 1: 0 and a missing state both make it new.
  const isNew = !thing.groupThing && stateOf(thing, HBKN_M8_PROTOCOL)?.INIT_SETTING !== ready
  // False says that nothing was opened here. The route is checked because the screen exists only
  // if a module has registered it.
  if (!isNew || !hasRoute('M8UnSelectWorkModeScreen')) return false
  DeviceHelper._intentWorkModeSettingScreen(navigation, thing)
  return true
}

/** The pictures of relays that drive a motor or measure. */
const pictures: Record<number, Picture> = {
  [WorkMode.asMotor]: moving.shutter,
  [WorkMode.asMeter]: MeterPicture,
}

/**
 * Spread first in both types below, so a field written after it there would win.
 */
const relay = {
  size: 2,
  icon: RelayPicture,
  features: withCycles,
  list: listItems(
    (thing, navigation) => (
      <QXDeviceCard
        {...{ thing, navigation }}
        hideDeviceState={!isSwitch(thing)}
        bottomDesComponent={() => <StatusLine text={describeMoved(thing)} />}
      />
    ),
    (thing, navigation) => <MultipleCustomRowListItemComponent {...{ thing, navigation }} />,
  ),
  settings: {
    ...channelSettings(2),
    operateRecordTemplate: {
      getActionDescStr: getDualM8ActionStr,
      dataFilter: DualM8ActionFilter,
    },
  },
  timers: relayTimers,
  scenes: later(async () => (await import('./scenes')).relayScenes),
  more: {
    widgetType: 'hbkn_m8',
    open: openWorkMode,
    // An unknown mode is treated as `asSwitch`, which has no entry in `pictures`, so the result is
    // then undefined rather than a picture.
    getIcon: (thing: Thing) => pictures[stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE ?? WorkMode.asSwitch],
  },
}

/** Relays that serve as two switches, drive a motor, or measure. */
export default [
  switchType({
    ...relay,
    uiid: 126,
    name: 'Relay with work modes',
    page: 'Uiid126_M8_DetailScreen',
    protocol: HBKN_M8_PROTOCOL,
  }),
  switchType({
    ...relay,
    uiid: 165,
    name: 'Relay with work modes, light',
    page: 'Uiid165_M8_Nypq_DetailScreen',
    protocol: HBKN_M8_NYPQ_PROTOCOL,
  }),
]
