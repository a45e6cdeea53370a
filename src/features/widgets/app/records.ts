import { lookUp } from '../../../core/util/outside'
import type { WidgetDeviceInfo, WidgetStatusInfo } from '../../../native/widgets'
import { buildForCloud } from '../../../things/kits/advertising/isAdvertising'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { SplitThing } from '../../../things/split/SplitThing'
import { describeFanLight } from '../core/commands'
import type { ChannelIcons } from '../core/DeviceActions'
import { readStatus, type StatusRecord } from '../core/readings'
import type { SingleWidgetDevice } from '../core/single'

// Records of devices for the phone's widget host, which expects these field names.

/** The icon type of a device for which the user has chosen no icon. */
const noIcon = -1
const toIcon = (type: unknown): number => (typeof type === 'number' ? type : noIcon)
const isOffline = ({ online, mdns }: Thing): boolean => !online && !mdns

/** What all widgets for devices store. */
const describeDevice = (thing: Thing) => ({
  deviceid: thing.deviceid,
  uiid: thing.uiid,
  name: thing.name,
  isOffline: isOffline(thing),
  displayIconType: toIcon(thing.tags.deviceIconType),
})

type Switches = NonNullable<WidgetDeviceInfo['switches']>
const readChannels = ({ protocol }: Thing, count: number): Switches =>
  protocol.indexOnSwitches!(count).map((isOn, outlet) => ({ outlet, switch: isOn ? 'on' : 'off' }))
function describeChannels(thing: Thing) {
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  const toNamed = (channel: Switches[number]) => ({
    ...channel,
    channelName: DeviceHelper.getDeviceChannelName(thing, channel.outlet),
  })
  return { size, switches: readChannels(thing, size).map(toNamed) }
}

/** Commands that name the wanted state, so that a late touch doesn't toggle the device the wrong way. */
export const createCommands = ({ protocol }: Thing) => ({
  turnOn: protocol.turnOn?.() ?? protocol.toggle!(false),
  turnOff: protocol.turnOff?.() ?? protocol.toggle!(true),
})
/** The state of a device with one switch, and the commands that a touch on the widget sends to the cloud. */
const describeSwitch = (thing: Thing) => ({
  isOff: !thing.protocol.isOn!(),
  ...buildForCloud(() => createCommands(thing)),
})

/** The value of a relay's `INIT_SETTING` after its first setup. */
const setUpDone = 1
const fanOutlets = 4
/** Further fields that the buttons of some device types need. */
function describeKind(thing: Thing): Partial<WidgetDeviceInfo> {
  const { widgetType } = thing.template
  switch (widgetType) {
    case 'temperature_humidity':
      return { ...describeSwitch(thing), isAutoMode: Boolean(thing.protocol.checkIsHideenPulseSetting?.()) }
    case 'fan_light':
      return describeFanLight(readChannels(thing, fanOutlets))
    case 'hbkn_m8': {
      const relay = stateOf(thing, HBKN_M8_PROTOCOL)
      return {
        workMode: relay?.WORK_MODE as WidgetDeviceInfo['workMode'],
        isInitStatus: relay?.INIT_SETTING !== setUpDone,
        motorTurn: relay?.MOTOR_TURN,
        ...describeChannels(thing),
      }
    }
    case undefined:
      return describeChannels(thing)
    default:
      return {}
  }
}

/** What widgets with buttons store of a device. */
export function createDeviceInfo(thing: Thing): WidgetDeviceInfo {
  const { isSingle, widgetType } = thing.template
  if (isSingle) return { ...describeDevice(thing), isSingle, ...describeSwitch(thing) }
  const kind = widgetType && { widgetType: widgetType as WidgetDeviceInfo['widgetType'] }
  return { ...describeDevice(thing), isSingle: false, ...kind, ...describeKind(thing) }
}

export function getChannelIcons({ isSplitChannelDevice, tags }: Thing): ChannelIcons {
  const icons = isSplitChannelDevice ? Object.entries(tags.channelSplitIcon) : []
  return Object.fromEntries(icons.map(([outlet, icon]) => [outlet, toIcon(icon)]))
}

/** What widgets store of a channel that the user shows as a thing of its own. */
export function createChannelInfo({ parentThing, outlet, name }: SplitThing): WidgetDeviceInfo {
  const displayIconType = getChannelIcons(parentThing)[outlet] ?? noIcon
  const own = { isSplitDevice: true, currentSplitOutlet: outlet, channelName: name, displayIconType }
  return { ...createDeviceInfo(parentThing), ...own }
}

type StatusKind = WidgetStatusInfo['widgetType']
const sensorKinds: Record<string, StatusKind> = { motion: 'human_sensor', lock: 'door_sensor' }
/** The layout in which a widget shows the device's readings. Undefined if it can't show them. */
export function findStatusKind({ template, protocol }: Thing): StatusKind | undefined {
  if (template.isSupportStatusWidget) return template.widgetType as StatusKind
  if (protocol.roomAir) return 'temperature_humidity'
  return lookUp(sensorKinds, template.sensor)
}
/** What widgets with readings store of a device. */
export function createStatusInfo(thing: Thing): StatusRecord {
  const { unit, roomAir } = thing.protocol
  const info = {
    ...describeDevice(thing),
    widgetType: findStatusKind(thing)!,
    ...(roomAir && { parts: roomAir.parts }),
  }
  return { ...info, ...(unit && { unit }), ...readStatus(info, (key) => thing.protocol.getReported(key)) }
}

/** What widgets for a single device store of it. */
export const createSummary = (thing: Thing): SingleWidgetDevice => ({
  name: thing.name,
  isOff: !thing.protocol.isOn!(),
  isOffline: isOffline(thing),
  isNotExist: false,
})
