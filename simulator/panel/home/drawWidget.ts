import type { WidgetKind } from '../../../src/native/standIns/widgetHost'
import type {
  SingleWidgetPayload,
  WidgetDeviceInfo,
  WidgetSceneInfo,
  WidgetStatusInfo,
  WidgetTask,
  WidgetUpdatePayload,
} from '../../../src/native/widgets'
import { make } from '../section'
import { drawIcon, type Icon } from './icons'
import type { Say } from './words'

/** What happens at a touch on a widget. */
export interface Host {
  say: Say
  /** A touch on the widget itself. */
  touch(task: Partial<WidgetTask>): void
  /** A touch on a device's name. */
  open(deviceid: string): void
}
/** A widget on the home page. */
export interface Placed {
  id: string
  kind: WidgetKind
}

type Gone = { isNotExist?: boolean }
interface ButtonProps {
  label: string
  icon?: Icon
  text?: string
  isOn?: boolean
  press(): void
}

const key = ({ label, icon, text, isOn, press }: ButtonProps) =>
  make(
    'button',
    { label, pressed: isOn, className: 'key', onclick: press },
    icon && drawIcon(icon),
    text && make('span', {}, text),
  )
/** A text in place of the widget's devices. */
const note = (text: string, icon?: Icon) =>
  make('div', { className: 'note' }, icon && drawIcon(icon), make('span', {}, text))

/** The device's name and state. A press opens the device. */
function drawName(info: WidgetDeviceInfo | WidgetStatusInfo, state: string, { open }: Host): HTMLElement {
  const own = 'channelName' in info && info.isSplitDevice ? info.channelName : undefined
  const name = own ?? info.name
  return make(
    'button',
    { className: 'device', label: `${name}, ${state}`, onclick: () => open(info.deviceid) },
    make('b', {}, name),
    make('small', {}, state),
  )
}

interface Button extends Omit<ButtonProps, 'press'> {
  index: number
}
function getButtons(info: WidgetDeviceInfo, say: Say): Button[] {
  const { name, switches = [], size = switches.length } = info
  const power = (isOn: boolean, index = 0, channel?: string): Button => ({
    index,
    isOn,
    icon: 'power',
    label: channel ?? name,
    text: channel,
  })
  /** The buttons of a motor. A relay numbers them the other way round. */
  const movers = (isRelay: boolean): Button[] => [
    {
      index: isRelay ? 2 : 0,
      icon: 'up',
      label: `${name}, ${say('open')}`,
      isOn: isRelay ? info.motorTurn === 1 : undefined,
    },
    { index: 1, icon: 'stop', label: `${name}, ${say('pause')}` },
    {
      index: isRelay ? 0 : 2,
      icon: 'down',
      label: `${name}, ${say('close')}`,
      isOn: isRelay ? info.motorTurn === 2 : undefined,
    },
  ]
  if (info.isInitStatus) return [] // its name leads to the app, which asks what is connected
  if (info.isSingle || info.widgetType === 'temperature_humidity') return [power(!info.isOff)]
  if (info.widgetType === 'curtain') return movers(false)
  if (info.widgetType === 'hbkn_m8' && info.workMode === 2) return movers(true)
  if (info.widgetType === 'fan_light')
    return [
      { index: 0, icon: 'bulb', label: `${name}, ${say('light')}`, isOn: info.lightOn },
      { index: 1, text: say('low'), label: `${name}, ${say('low')}`, isOn: info.lowStatus },
      { index: 2, text: say('middle'), label: `${name}, ${say('middle')}`, isOn: info.middleStatus },
      { index: 3, text: say('high'), label: `${name}, ${say('high')}`, isOn: info.highStatus },
    ]
  const own = info.isSplitDevice ? info.currentSplitOutlet : undefined
  const shown = switches.filter(({ outlet }) => (own === undefined ? outlet < size : outlet === own))
  return shown.map((channel) => power(channel.switch === 'on', channel.outlet, channel.channelName))
}

function drawDevice(info: WidgetDeviceInfo, host: Host): HTMLElement {
  const { say, touch } = host
  const { deviceid, isSplitDevice } = info
  const buttons = getButtons(info, say)
  const isOn = buttons.some((one) => one.isOn)
  const state = info.isOffline ? say('offline') : info.isAutoMode ? say('auto') : say(isOn ? 'on' : 'off')
  const hasWords = buttons.length > 1 && buttons.some(({ text }) => text)
  return make(
    'div',
    { className: `item ${isOn && !info.isOffline ? 'lit' : ''} ${info.isOffline ? 'pale' : ''}` },
    drawName(info, state, host),
    make(
      'div',
      { className: hasWords ? 'keys words' : 'keys' },
      ...buttons.map(({ index, text, ...one }) =>
        key({
          ...one,
          icon: hasWords && text ? undefined : one.icon,
          text: hasWords ? text : undefined,
          press: () => touch({ deviceid, index, isSplitDevice }),
        }),
      ),
    ),
  )
}

/** Keeps numbers and their units in order, also in a text that is read from right to left. */
const keepOrder = (text: string) => `\u2066${text}\u2069`

function describeStatus(info: WidgetStatusInfo, say: Say): { icon: Icon; large: string; small: string } {
  const { lastTriggerTime = '' } = info
  if (info.widgetType === 'door_sensor')
    return {
      icon: 'door',
      large: info.switch ? say(info.switch === 'on' ? 'open' : 'closed') : '--',
      small: keepOrder(String(lastTriggerTime)),
    }
  if (info.widgetType === 'human_sensor')
    return {
      icon: 'motion',
      large: info.motion === undefined ? '--' : say(Number(info.motion) ? 'motion' : 'quiet'),
      small: keepOrder(String(lastTriggerTime)),
    }
  const inF = info.unit === 'f'
  const temperature = inF ? info.currentTemperatureF : info.currentTemperature
  const [large, small] = [keepOrder(`${temperature} ${inF ? '℉' : '℃'}`), keepOrder(`${info.currentHumidity} %`)]
  return {
    icon: 'air',
    large: info.tempHumiType === 2 ? small : large,
    small: info.tempHumiType === 3 || !info.tempHumiType ? small : '',
  }
}

function drawStatus(info: WidgetStatusInfo, host: Host): HTMLElement {
  const { icon, large, small } = describeStatus(info, host.say)
  const state = info.isOffline ? host.say('offline') : small
  const label = [info.name, host.say('refresh')].join(', ')
  return make(
    'div',
    { className: info.isOffline ? 'item pale' : 'item' },
    drawName(info, state, host),
    make(
      'button',
      { className: 'reading', label, onclick: () => host.touch({ deviceid: info.deviceid }) },
      drawIcon(icon),
      make('strong', {}, large),
    ),
  )
}

const drawScene = ({ id, name, familyName, iconIndex }: WidgetSceneInfo, { touch }: Host): HTMLElement =>
  make(
    'button',
    { className: `run tone${iconIndex % 6}`, label: name, onclick: () => touch({ id }) },
    drawIcon('play'),
    make('b', {}, name),
    make('small', {}, familyName),
  )

function drawSingle(id: string, payload: SingleWidgetPayload, { say, touch, open }: Host): HTMLElement {
  const { deviceid } = payload.singleAppWidgetData[id] ?? {}
  const device = payload.singleAppWidgetDevices[deviceid ?? '']
  if (payload.isNotLogin) return note(say('signIn'))
  if (!deviceid || !device || device.isNotExist) return note(say('gone'))
  const isOn = !device.isOff && !device.isOffline
  return make(
    'div',
    { className: `item small ${isOn ? 'lit' : ''} ${device.isOffline ? 'pale' : ''}` },
    key({ label: device.name, icon: 'power', isOn, press: () => touch({ deviceid }) }),
    make(
      'button',
      {
        className: 'device',
        label: `${device.name}, ${say(device.isOffline ? 'offline' : isOn ? 'on' : 'off')}`,
        onclick: () => open(deviceid),
      },
      make('b', {}, device.name),
    ),
  )
}

/** Draws what the app has last sent for a widget. */
export function drawContent({ id, kind }: Placed, payloadText: string | undefined, host: Host): HTMLElement[] {
  if (!payloadText) return [note('…')]
  if (kind === 'single') return [drawSingle(id, JSON.parse(payloadText), host)]
  const payload = JSON.parse(payloadText) as WidgetUpdatePayload
  if (!payload.isLogin) return [note(host.say('signIn'))]
  const { deviceWidgetData, remoteAppWidgetData, sceneAppWidgetData, statusWidgetData } = payload
  const there = <I extends object>(list: I[] = []) => list.filter((item) => !(item as Gone).isNotExist)
  const items = [
    ...there((deviceWidgetData ?? remoteAppWidgetData)?.[id]?.detailInfo).map((info) => drawDevice(info, host)),
    ...there(statusWidgetData?.[id]?.detailInfo).map((info) => drawStatus(info, host)),
    ...there(sceneAppWidgetData?.[id]?.detailInfo).map((info) => drawScene(info, host)),
  ]
  return items.length ? items : [note(host.say('gone'))]
}
