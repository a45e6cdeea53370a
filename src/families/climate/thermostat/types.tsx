/*
 * Describes three thermostats as device types: 127, which has the `LOCAL_CTL` feature, and 1769
 * and 7007 on Zigbee, which share what `zigbee` fills in. An entry ties a uiid to its page,
 * protocol, cards, settings, timers and scenes. The Zigbee timers hand one `Operation` object from
 * `operation` to the editor, while the same `getOperationDes` words a timer in the list and on its
 * screen. Scenes and the timer editor sit behind dynamic imports, so this module doesn't load them
 * statically.
 */
import type { Routes, ScreenNavigation } from '../../../core/module'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffRecords } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import type { Thing } from '../../../things/model/Thing'
import { later, laterView } from '../../../things/templates/later'
import { ThermostatPicture, ValvePicture } from '../../../things/templates/pictures'
import type { Params, Picture, SettingTemplate, TimerTemplate } from '../../../things/templates/template'
import { measuringCard } from '../measuringCard'
import { Thermostat127ListItemHelpers, Thermostat1769ListItemHelpers } from './cards'
import { wsTimeOut } from './kinds'
import { THERMOSTAT_1769_PROTOCOL, THERMOSTAT_PROTOCOL } from './protocol'
import { getOperationDes, ProgramModeOperation } from './timerOperation'

const { customCardBottom } = Thermostat127ListItemHelpers
const wifiThermostat = deviceType({
  uiid: 127,
  name: 'Thermostat',
  page: 'Uiid127_Thermostat_DetailScreen',
  protocol: THERMOSTAT_PROTOCOL,
  icon: ThermostatPicture,
  list: listItems(measuringCard(customCardBottom), (thing, navigation) => (
    <SwitchRowListItemComponent
      {...{ thing, navigation }}
      toggleAble
      getCustomStatusComp={() => customCardBottom(thing)}
    />
  )),
  device: { mdnsSupport: true },
  settings: { operateRecordTemplate: onOffRecords },
  features: ['TIME_ZONE', 'PUSH_NOTIFY', 'LOCAL_CTL'],
  timers: onOffTimers,
  scenes: later(async () => (await import('./scenes')).thermostatScenes),
  more: oneSwitch,
})

const createStatus = (thing: Thing) => () => Thermostat1769ListItemHelpers.customCardBottom(thing)
/** A row in the home's list, or with `isDetailPage` on the page of the hub. */
const createRow = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <SwitchRowListItemComponent
    {...{ thing, navigation, isDetailPage, wsTimeOut }}
    toggleAble
    getCustomStatusComp={createStatus(thing)}
  />
)

/**
 * The component is a named export, so the function unwraps it from the module and resolves to the
 * component itself.
 */
const TimerActionEditor = laterView(async () => {
  const { ZigbeeThermostatOperationComponent } = await import('./ZigbeeThermostatOperationComponent')
  return ZigbeeThermostatOperationComponent
})
const timers: TimerTemplate<ReturnType<typeof ProgramModeOperation.parse>> = {
  outletAble: false,
  // Without an action the timer is new and proposes switching off. The mark lets `modeOn` drop
  // that power: choosing mode 1 gives `{ workMode: 1 }`, not `{ power: 'off', workMode: 1 }`. A
  // stored action has no mark, so its power stays when a mode is chosen.
  operation: (action?: Params) =>
    action
      ? ProgramModeOperation.parse(action)
      : { ...ProgramModeOperation.parse({ power: 'off' }), isPowerProposed: true },
  operationComponent: (operation) => <TimerActionEditor operation={operation} />,
  listItemDescription: getOperationDes,
  timerScreenDescription: getOperationDes,
}
interface ZigbeeType {
  uiid: number
  name: string
  page: keyof Routes
  icon: Picture
  settings?: Partial<SettingTemplate>
}
/**
 * `settings` is taken out of the type so that it adds to the shared settings instead of replacing
 * them. For 1769 this gives `notSupportSwitchFamily` and `hiddenOTAComp`; 7007 passes none and
 * keeps just the first.
 */
const zigbee = ({ settings, ...type }: ZigbeeType) =>
  deviceType({
    ...type,
    protocol: THERMOSTAT_1769_PROTOCOL,
    list: {
      ...listItems(
        (thing, navigation) => (
          <StatusDeviceCard
            {...{ thing, navigation, wsTimeOut }}
            toggleAble
            getCustomStatusComp={createStatus(thing)}
          />
        ),
        createRow(false),
      ),
    },
    device: { wave: ['zigbee'] },
    settings: { notSupportSwitchFamily: true, ...settings },
    features: ['TIME_ZONE'],
    timers,
    scenes: later(async () => (await import('./scenes')).zigbeeThermostatScenes),
    more: { ...oneSwitch, ...inHub(createRow(true)) },
  })

/** Thermostats with a program for each day. */
export default [
  wifiThermostat,
  zigbee({
    uiid: 1769,
    name: 'Zigbee智能温控阀',
    page: 'Uiid1769_Thermostat_DetailScreen',
    icon: ValvePicture,
    settings: { hiddenOTAComp: true },
  }),
  zigbee({
    uiid: 7007,
    name: 'Zigbee恒温器_支持OTA',
    page: 'Uiid7007_Thermostat_DetailScreen',
    icon: ThermostatPicture,
  }),
]
