/*
 * Defines the device type for uiid 181 as one record of settings, most of it taken over from
 * shared kits. Its list entry pairs a card with a switch row, and both take their lower part from
 * `customCardBottom`, so a change to the readings shows in either. Timers go through `operation`,
 * which writes the state under both keys that `TemperatureHumidySwtichOperation` gives. The scenes
 * are imported on demand, inside the function given to `later`.
 */
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { switchSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { later } from '../../../things/templates/later'
import { ThermostatPicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import { measuringCard } from '../measuringCard'
import { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'
import { customCardBottom } from './readings'
import { TemperatureHumidySwtichOperation } from './timers'

/**
 * Serves as the plain, the start and the end operation of a timer. Called without an action it
 * stands for switching on, so a caller that means "off" has to pass its params.
 */
const operation = (action: Params = { switch: 'on' }) => TemperatureHumidySwtichOperation.parse(action)

/** A switch with a probe for temperature and humidity, by which it can turn itself on and off. */
export default deviceType({
  uiid: 181,
  name: 'Switch with temperature and humidity probe',
  page: 'Uiid181_DetailScreen',
  pageProps: { isCameraBindAble: true },
  protocol: NEW_TEMP_HUMIDITY_PROTOCOL,
  icon: ThermostatPicture,
  list: listItems(measuringCard(customCardBottom), (thing, navigation) => (
    <SwitchRowListItemComponent
      {...{ thing, navigation }}
      toggleAble
      bottomDesComponent={() => customCardBottom(thing)}
    />
  )),
  device: { mdnsSupport: true, requestPriority: { mdns: 5, wifi: 10 } },
  settings: switchSettings,
  features: [
    'PULSE',
    'START_UP',
    'PUSH_NOTIFY',
    'SHOW_ON_THE_APPLE_WATCH',
    'LOCAL_CTL',
    'TEM_SHOW_CHART',
    'PLUSE_WITH_ACTION',
    'EFF_TIME_CROSS_DAY',
    'AUTO_CONTROL_ENABLE',
    'AUTO_CONTROL_FINAL_STATE',
  ],
  timers: { ...onOffTimers, operation, startOperation: operation, endOperation: operation },
  scenes: later(async () => (await import('./scenes')).probeSwitchScenes),
  more: {
    isSupportSingleAppWidget: true,
    isSupportRemoteAppWidget: true,
    isSupportStatusWidget: true,
    widgetType: 'temperature_humidity',
  },
})
