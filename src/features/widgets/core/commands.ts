import type { WidgetDeviceInfo } from '../../../native/widgets'
import { exclude } from '../../../core/util/exclusion'

type Channel = NonNullable<WidgetDeviceInfo['switches']>[number]
type Gear = 'low' | 'middle' | 'high'

/** What a touch sends, and what is different once the device has obeyed. */
export interface Command {
  params?: object
  change?: Partial<WidgetDeviceInfo>
}

/** The device as it is now: it may have been switched at the wall since the widget was drawn. */
export interface DeviceNow {
  switches: readonly Channel[]
  /** Channels of which only one may be on. */
  exclusive?: readonly number[][]
}

const invert = (word: string) => (word === 'on' ? 'off' : 'on')
const withoutName = ({ channelName: _, ...channel }: Channel): Channel => channel

/** Toggles the state of a channel that the widget shows, and turns off the channels that it excludes. */
function toggleChannel(info: WidgetDeviceInfo, outlet: number, exclusive: DeviceNow['exclusive'] = []): Command {
  if (!info.switches) throw new Error('its channels are not known')
  const pressed = info.switches
    .filter((one) => one.outlet === outlet)
    .map((one) => withoutName({ ...one, switch: invert(one.switch) }))
  const sent = exclude(pressed, exclusive, 'switch')
  return { params: { switches: sent }, change: { switches: [...sent] } }
}

/** The outlets of a fan with a lamp. The fan has two more for its speed. */
const lampOutlet = 0
const fanOutlet = 1
/** The states of outlets 1 to 3 for each gear. */
const gears: Record<Gear, readonly Channel['switch'][]> = {
  low: ['on', 'off', 'off'],
  middle: ['on', 'on', 'off'],
  high: ['on', 'off', 'on'],
}
/** The gear of each button; button 0 is the lamp's. */
const gearButtons: readonly (Gear | undefined)[] = [undefined, 'low', 'middle', 'high']

const findChannel = (switches: readonly Channel[], outlet: number): Channel => {
  const channel = switches.find((one) => one.outlet === outlet)
  if (!channel) throw new Error(`no outlet ${outlet}`)
  return channel
}
const isInGear = (switches: readonly Channel[], gear: Gear): boolean =>
  gears[gear].every((word, index) => findChannel(switches, index + 1).switch === word)

/**
 * What a button of a fan with a lamp changes. Returns all four outlets, as the fan takes them only together. The button
 * toggles what the widget has `shown`; the others keep their present state. Pressing the gear that is on turns the fan off.
 */
function toggleFanLight(shown: readonly Channel[], index: number, switches: readonly Channel[]): Channel[] {
  const now = [0, 1, 2, 3].map((outlet) => findChannel(switches, outlet))
  const flip = (outlet: number) =>
    now.map(
      (one) => (one.outlet === outlet ? { switch: invert(findChannel(shown, outlet).switch), outlet } : one) as Channel,
    )
  if (index === lampOutlet) return flip(lampOutlet)
  const gear = gearButtons[index]
  if (!gear) throw new Error(`no button ${index}`)
  if (isInGear(shown, gear)) return flip(fanOutlet)
  return [now[0]!, ...gears[gear].map((word, place) => ({ switch: word, outlet: place + 1 }))]
}

/** What a widget shows of a fan with a lamp: whether the lamp is on, and which gear. */
export const describeFanLight = (switches: Channel[]): Partial<WidgetDeviceInfo> => ({
  switches,
  lightOn: findChannel(switches, lampOutlet).switch === 'on',
  lowStatus: isInGear(switches, 'low'),
  middleStatus: isInGear(switches, 'middle'),
  highStatus: isInGear(switches, 'high'),
})
function pressFanLight(info: WidgetDeviceInfo, index: number, now?: DeviceNow): Command {
  const { switches: shown = [] } = info
  const switches = toggleFanLight(shown, index, now?.switches ?? shown)
  return { params: { switches }, change: { switches } }
}

/** What the buttons of a curtain send. */
const curtainWords = ['on', 'pause', 'off']
/** What a relay's buttons send: close, stop, open. */
const motorTurns = [2, 0, 1]
const workModes = { switch: 1, motor: 2 } as const

/** Whether the relay now drives a motor in place of lamps, or the reverse, so that the widget's buttons no longer fit. */
export const hasOtherWork = ({ widgetType, workMode = workModes.switch }: WidgetDeviceInfo, now: unknown): boolean =>
  (!widgetType || widgetType === 'hbkn_m8') && now !== undefined && Number(now) !== workMode

/** What a button of a relay sends: it toggles a channel or, if the relay drives a motor, moves that. */
function pressRelay(info: WidgetDeviceInfo, index: number, now?: DeviceNow): Command {
  if (info.workMode === workModes.switch && !info.isInitStatus) return toggleChannel(info, index, now?.exclusive)
  if (info.isInitStatus || info.workMode !== workModes.motor) return {} // the user has to choose in the app what is connected
  const motorTurn = motorTurns[index]
  if (motorTurn === undefined) throw new Error(`no button ${index}`)
  return { params: { motorTurn }, change: { motorTurn } }
}

function toggleDevice(info: WidgetDeviceInfo): Command {
  return { params: info.isOff ? info.turnOn : info.turnOff, change: { isOff: !info.isOff } }
}

/** Shows on a widget what a touch has changed. Its names and pictures stay. */
export function applyChange<I extends WidgetDeviceInfo>(item: I, { switches: sent = [], ...others }: Partial<I>): I {
  const next = { ...item, ...others }
  if (!item.switches) return next
  const switches = item.switches.map((one) => ({
    ...one,
    switch: sent.find(({ outlet }) => outlet === one.outlet)?.switch ?? one.switch,
  }))
  return { ...next, ...(item.widgetType === 'fan_light' ? describeFanLight(switches) : { switches }) }
}

/** The command for the touched button, `index`. Fails for one that the device doesn't have. */
export function createCommand(info: WidgetDeviceInfo, index: number, now?: DeviceNow): Command {
  if (info.isSingle) return toggleDevice(info)
  switch (info.widgetType) {
    case undefined:
      return toggleChannel(info, info.isSplitDevice ? info.currentSplitOutlet! : index, now?.exclusive)
    case 'curtain': {
      const word = curtainWords[index]
      return { params: word ? { switch: word } : undefined }
    }
    case 'temperature_humidity':
      return toggleDevice(info)
    case 'fan_light':
      return pressFanLight(info, index, now)
    case 'hbkn_m8':
      return pressRelay(info, index, now)
    default:
      return {}
  }
}
