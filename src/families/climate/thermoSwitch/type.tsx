import { QXDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { switchSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { later } from '../../../things/templates/later'
import { ThermostatPicture } from '../../../things/templates/pictures'
import { ProbeAlert } from '../autoControl/ProbeAlert'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'

/** A switch with a probe that can follow the temperature or the humidity. */
export default deviceType({
  uiid: 15,
  name: 'Temperature and humidity switch',
  printName: 'uiid_15_template',
  page: 'Uiid15_TemperatureAndHumidity_DetailScreen',
  pageProps: { isCameraBindAble: true },
  protocol: TEMPERATURE_HUMIDITY_PROTOCOL,
  icon: ThermostatPicture,
  list: listItems(
    (thing, navigation) => (
      <QXDeviceCard {...{ thing, navigation }} toggleAble bottomDesComponent={() => <ProbeAlert thing={thing} />} />
    ),
    (thing, navigation) => (
      <SwitchRowListItemComponent
        {...{ thing, navigation }}
        toggleAble
        listType={{ listType: 'oneLine' }}
        bottomDesComponent={() => <ProbeAlert thing={thing} />}
      />
    ),
  ),
  device: { mdnsSupport: true },
  settings: switchSettings,
  features: ['PULSE', 'START_UP', 'PUSH_NOTIFY', 'SHOW_ON_THE_APPLE_WATCH', 'LOCAL_CTL', 'LOOP_TIMING'],
  timers: onOffTimers,
  scenes: later(async () => (await import('../scenes')).measuringSwitchScenes),
  more: {
    isSupportSingleAppWidget: true,
    isSupportRemoteAppWidget: true,
    isSupportStatusWidget: true,
    widgetType: 'temperature_humidity',
  },
})
