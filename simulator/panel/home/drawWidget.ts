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

/** The texts of a widget, and what happens at a touch on it. */
export interface WidgetContext {
  say: Say
  /** A touch on the widget itself. */
  touch(task: Partial<WidgetTask>): void
  /** A touch on a device's name. */
  open(deviceid: string): void
}
/** A widget on the home page. */
export interface PlacedWidget {
  id: string
  kind: WidgetKind
}

/** A device or scene that doesn't exist any more. */
type Gone = { isNotExist?: boolean }
/** What a round button shows, and what it does. */
interface ButtonProps {
  label: string
  icon?: Icon
  text?: string
  isOn?: boolean
  press(): void
}

const drawButton = ({ label, icon, text, isOn, press }: ButtonProps) =>
  make(
    'button',
    { label, pressed: isOn, className: 'key', onclick: press },
    icon && drawIcon(icon),
    text && make('span', {}, text),
  )
/** Draws a text in place of the widget's devices. */
const drawNote = (text: string, icon?: Icon) =>
  make('div', { className: 'note' }, icon && drawIcon(icon), make('span', {}, text))

/** Draws a device's name and state. A press opens the device. */
function drawName(info: WidgetDeviceInfo | WidgetStatusInfo, state: string, { open }: WidgetContext): HTMLElement {
  const own = 'channelName' in info && info.isSplitDevice ? info.channelName : undefined
  const name = own ?? info.name
  return make(
    'button',
    { className: 'device', label: state ? `${name}, ${state}` : name, onclick: () => open(info.deviceid) },
    make('b', {}, name),
    make('small', {}, state),
  )
}

/** A button of a device; the app gets its `index`. */
interface Button extends Omit<ButtonProps, 'press'> {
  index: number
}
/** Lists the buttons for a device: its channels, or the directions of its motor. */
function getButtons(info: WidgetDeviceInfo, say: Say): Button[] {
  const { name, switches = [], size = switches.length } = info
  const power = (isOn: boolean, index = 0, channel?: string): Button => ({
    index,
    isOn,
    icon: 'power',
    label: channel ?? name,
    text: channel,
  })
  /** Lists the buttons of a motor. A relay numbers them the other way round. */
  const getMotorButtons = (isRelay: boolean): Button[] => [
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
  if (info.widgetType === 'curtain') return getMotorButtons(false)
  if (info.widgetType === 'hbkn_m8' && info.workMode === 2) return getMotorButtons(true)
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

/** Draws a device with the buttons that switch it. */
function drawDevice(info: WidgetDeviceInfo, context: WidgetContext): HTMLElement {
  const { say, touch } = context
  const { deviceid, isSplitDevice } = info
  const buttons = getButtons(info, say)
  const isOn = buttons.some((one) => one.isOn)
  const power = buttons.some(({ icon }) => icon === 'up') ? '' : say(isOn ? 'on' : 'off') // a blind is neither on nor off
  const state = info.isOffline ? say('offline') : info.isAutoMode ? say('auto') : power
  const hasWords = buttons.length > 1 && buttons.some(({ text }) => text)
  return make(
    'div',
    { className: `item ${isOn && !info.isOffline ? 'lit' : ''} ${info.isOffline ? 'pale' : ''}` },
    drawName(info, state, context),
    make(
      'div',
      { className: hasWords ? 'keys words' : 'keys' },
      ...buttons.map(({ index, text, ...one }) =>
        drawButton({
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

/** Returns what a widget shows of a sensor: the reading in large letters, and more below it. */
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

/** Draws a sensor with its reading. A touch on that reads it again. */
function drawStatus(info: WidgetStatusInfo, context: WidgetContext): HTMLElement {
  const { icon, large, small } = describeStatus(info, context.say)
  const state = info.isOffline ? context.say('offline') : small
  const label = [info.name, context.say('refresh')].join(', ')
  return make(
    'div',
    { className: info.isOffline ? 'item pale' : 'item' },
    drawName(info, state, context),
    make(
      'button',
      { className: 'reading', label, onclick: () => context.touch({ deviceid: info.deviceid }) },
      drawIcon(icon),
      make('strong', {}, large),
    ),
  )
}

/** Draws the button that runs a scene. */
const drawScene = ({ id, name, familyName, iconIndex }: WidgetSceneInfo, { touch }: WidgetContext): HTMLElement =>
  make(
    'button',
    { className: `run tone${iconIndex % 6}`, label: name, onclick: () => touch({ id }) },
    drawIcon('play'),
    make('b', {}, name),
    make('small', {}, familyName),
  )

/** Draws the content of a small widget, which has just one device. */
function drawSingle(id: string, payload: SingleWidgetPayload, { say, touch, open }: WidgetContext): HTMLElement {
  const { deviceid } = payload.singleAppWidgetData[id] ?? {}
  const device = payload.singleAppWidgetDevices[deviceid ?? '']
  if (payload.isNotLogin) return drawNote(say('signIn'))
  if (!deviceid || !device || device.isNotExist) return drawNote(say('gone'))
  const isOn = !device.isOff && !device.isOffline
  return make(
    'div',
    { className: `item small ${isOn ? 'lit' : ''} ${device.isOffline ? 'pale' : ''}` },
    drawButton({ label: device.name, icon: 'power', isOn, press: () => touch({ deviceid }) }),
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
export function drawContent(
  { id, kind }: PlacedWidget,
  payloadText: string | undefined,
  context: WidgetContext,
): HTMLElement[] {
  if (!payloadText) return [drawNote('…')]
  if (kind === 'single') return [drawSingle(id, JSON.parse(payloadText), context)]
  const payload = JSON.parse(payloadText) as WidgetUpdatePayload
  if (!payload.isLogin) return [drawNote(context.say('signIn'))]
  const { deviceWidgetData, remoteAppWidgetData, sceneAppWidgetData, statusWidgetData } = payload
  const listExisting = <I extends object>(list: I[] = []) => list.filter((item) => !(item as Gone).isNotExist)
  const items = [
    ...listExisting((deviceWidgetData ?? remoteAppWidgetData)?.[id]?.detailInfo).map((info) =>
      drawDevice(info, context),
    ),
    ...listExisting(statusWidgetData?.[id]?.detailInfo).map((info) => drawStatus(info, context)),
    ...listExisting(sceneAppWidgetData?.[id]?.detailInfo).map((info) => drawScene(info, context)),
  ]
  return items.length ? items : [drawNote(context.say('gone'))]
}
