/*
 * Registers device type 34, a fan with a lamp, by joining its protocol, list views, timers, scenes
 * and settings in one record. The card has no toggle of its own and shows `FanLightStateComponent`
 * below, while the row view goes through the shared multi-channel component. Scenes sit behind a
 * dynamic import, whereas protocol and timers are imported directly with this record.
 */
import { I18n } from '../../../../core/texts/I18n'
import { QXDeviceCard2 } from '../../../../things/cards/cards'
import { MultipleChannelStandaloneRowItem } from '../../../../things/cards/channelRows'
import { deviceType } from '../../../../things/kits/deviceType'
import { listItems } from '../../../../things/kits/lists'
import { onOffRecords } from '../../../../things/kits/settings'
import { later } from '../../../../things/templates/later'
import { FanLightPicture } from '../../../../things/templates/pictures/lights'
import { FanLightStateComponent } from './FanLightStateComponent'
import { lamp } from './gears'
import { FAN_LIGHT_PROTOCOL } from './protocol'
import { fanLightTimers } from './timers'

export default deviceType({
  uiid: 34,
  name: '风扇灯-default',
  page: 'Uiid34_FanLight_DetailScreen',
  protocol: FAN_LIGHT_PROTOCOL,
  icon: FanLightPicture,
  list: {
    ...listItems(
      (thing, navigation) => (
        <QXDeviceCard2
          {...{ thing, navigation }}
          toggleAble={false}
          bottomDesComponent={() => <FanLightStateComponent thing={thing} />}
        />
      ),
      (thing, navigation) => <MultipleChannelStandaloneRowItem {...{ thing, navigation }} />,
    ),
    // Every index but `lamp` is named as the fan, the same split that `toggleIndex` in the
    // protocol makes, so name and command agree.
    getDefaultChannelName: (index) => I18n.t(index === lamp ? 'fan_light' : 'FAN'),
  },
  device: { size: 2, wave: ['mdns', 'wifi'], mdnsSupport: true },
  settings: {
    inchingScreen: 'SingleInchingScreen',
    powerOnOffScreen: 'FanLightDevicePowerOnMainScreen',
    operateRecordTemplate: onOffRecords,
  },
  features: ['START_UP', 'LOCAL_CTL', 'SWITCH_WIFI'],
  timers: fanLightTimers,
  scenes: later(async () => (await import('./scenes')).fanLightScenes),
  more: { isSupportRemoteAppWidget: true, widgetType: 'fan_light' },
  printName: 'uiid_34_template',
})
