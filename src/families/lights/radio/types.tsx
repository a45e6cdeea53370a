/*
 * Lists the device types of lamps that only listen, with uiids from 123 to 184. An entry gives
 * what is special about its lamp, and `listeningLight` adds what they share, such as the icon, the
 * timers and the list rows. Scene templates come through `later` and a dynamic import, which keeps
 * them out of this module's own imports. `secondSeries` supplies the settings and extras that
 * types 183 and 184 have in common.
 */
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { ToggleRowListItemComponent } from '../../../things/cards/rows'
import { deviceType, type DeviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import { onOffTimers } from '../../../things/kits/timers'
import type { Thing } from '../../../things/model/Thing'
import type { ProtocolClass } from '../../../things/protocol/stateOf'
import { later } from '../../../things/templates/later'
import type { SettingTemplate, TemplateRow } from '../../../things/templates/template'
import { lamps } from '../shared/lamps'
import { powerOnLight } from '../shared/powerOnLight'
import { BLUETOOTH_LIGHT166_QJ_PROTOCOL, BLUETOOTH_LIGHT_QJ_PROTOCOL } from './protocols/BLUETOOTH_LIGHT166_QJ_PROTOCOL'
import {
  BLUETOOTH_LIGHT148_PROTOCOL,
  BLUETOOTH_LIGHT183_QJ_PROTOCOL,
  BLUETOOTH_LIGHT184_QJ_PROTOCOL,
} from './protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'
import { BLUETOOTH_WT_RGB_LIGHT_PROTOCOL } from './protocols/BLUETOOTH_WT_RGB_LIGHT_PROTOCOL'

/**
 * Adds a flag to the shared template type, so that an entry below can set it under `settings`. The
 * settings row for removing countdowns reads it to decide whether to appear.
 */
declare module '../../../things/templates/template' {
  interface SettingTemplate {
    /** Offers to delete all countdowns of the lamp. */
    removeDelays?: boolean
  }
}

/**
 * Fixes `isDetailPage` first and returns the function that draws the row: `row(false)` serves the
 * device lists, and `row(true)` goes to `inHub`.
 */
const row = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <ToggleRowListItemComponent {...{ thing, navigation, isDetailPage }} />
)
/** The lamp in device lists; it has no switch there, because its state isn't known. */
const list = listItems(
  (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={false} />,
  row(false),
)

/** Features of lamps that can be added to a gateway. */
const atGateway = ['SMART_GATEWAY_APP_BIND', 'REMOTE_SUPPORT'] as const
/** Features of lamps that scene panels can control, too. */
const atPanel = [...atGateway, 'BIND_SCENE_PANEL'] as const

/**
 * What an entry may set. Without `features` a lamp gets `atGateway`, because `...type` is spread
 * after that default: type 166 keeps it, while 123 replaces it with `atPanel`. `settings` and
 * `more` are spread last into their shared objects, so an entry can add flags or override shared
 * ones. Nested objects are replaced as a whole, not merged.
 */
interface ListeningLight extends Pick<DeviceType, 'uiid' | 'name' | 'page' | 'scenes' | 'features' | 'more'> {
  protocol: ProtocolClass
  settings?: Partial<SettingTemplate>
}
/** A lamp without a connection: it takes Bluetooth advertisements, or the commands of a gateway. */
const listeningLight = ({ protocol, settings, more, ...type }: ListeningLight): TemplateRow =>
  deviceType({
    features: atGateway,
    ...type,
    protocol,
    icon: lamps.bulb,
    list,
    device: { wave: ['bleRemote'], foreverHighlight: true },
    pageProps: { hiddenDeviceMask: true },
    settings: { hiddenOTAComp: true, ...settings },
    timers: onOffTimers,
    more: { advertiseSupport: true, supportServerParams: true, ...inHub(row(true)), ...more },
  })

/**
 * `import()` loads the module once, so the entries that call this share one copy of the templates.
 */
const scenes = () => import('./scenes/templates')
/**
 * Spread first in the entries for 123, 124 and 125, so a field written after it in an entry wins.
 */
const oldest = { protocol: BLUETOOTH_WT_RGB_LIGHT_PROTOCOL, features: atPanel }
/**
 * Types 123, 124 and 148 share this one; the operation itself picks the command by uiid.
 */
const switchOnly = later(async () => (await scenes()).switchOnly)

/**
 * `secondSeries` puts this into `settings` by shorthand, so the constant's name is also the key of
 * the setting. Both types of the second series share the one value.
 */
const powerOnOffOtherOperators = powerOnLight('StartUpDiyScreen')

/** The parts that only the second series has. `renderModule` names the values of its power-on light. */
const secondSeries = (renderModule: Record<string, boolean>) => ({
  settings: { powerOnOffScreen: 'SingleBluetoothPowerOnScreen', powerOnOffOtherOperators },
  more: { startUpTemplate: { renderModule }, lightSceneTemplate: { onlyBleRemote: true, saveToTags: true } },
})

/** Lamps that only receive: phones or gateways control them by Bluetooth advertisements. */
export default [
  listeningLight({
    ...oldest,
    uiid: 123,
    name: 'WT LIGHT',
    page: 'Uiid123_BluetoothLight_DetailScreen',
    scenes: switchOnly,
  }),
  listeningLight({
    ...oldest,
    uiid: 124,
    name: 'RGB LIGHT',
    page: 'Uiid124_BluetoothLight_DetailScreen',
    scenes: switchOnly,
  }),
  listeningLight({
    ...oldest,
    uiid: 125,
    name: 'WT&RGB LIGHT',
    page: 'Uiid125_BluetoothLight_DetailScreen',
    scenes: later(async () => (await scenes()).whiteOnly),
  }),
  listeningLight({
    uiid: 148,
    name: 'Lamp with support lights',
    page: 'Uiid148_SupportLight_DetailScreen',
    protocol: BLUETOOTH_LIGHT148_PROTOCOL,
    features: atPanel,
    scenes: switchOnly,
  }),
  listeningLight({
    uiid: 164,
    name: '2.4G植物灯',
    page: 'Uiid164_BluetoothLight_DetailScreen',
    protocol: BLUETOOTH_LIGHT_QJ_PROTOCOL,
    scenes: later(async () => (await scenes()).plainSwitch),
    settings: { removeDelays: true },
  }),
  listeningLight({
    uiid: 166,
    name: 'Bluetooth lamp, colours',
    page: 'Uiid166_BluetoothLight_DetailScreen',
    protocol: BLUETOOTH_LIGHT166_QJ_PROTOCOL,
    scenes: later(async () => (await scenes()).firstSeries),
  }),
  listeningLight({
    ...secondSeries({ showColorTemp: true, showBright: true }),
    uiid: 183,
    name: 'Bluetooth lamp, whites and presets',
    page: 'Uiid183_BluetoothLight_DetailScreen',
    protocol: BLUETOOTH_LIGHT183_QJ_PROTOCOL,
    scenes: later(async () => (await scenes()).whiteSeries),
  }),
  listeningLight({
    ...secondSeries({ showColorTemp: true, showColor: true, showBright: true }),
    uiid: 184,
    name: 'Bluetooth lamp, colours and presets',
    page: 'Uiid184_BluetoothLight_DetailScreen',
    protocol: BLUETOOTH_LIGHT184_QJ_PROTOCOL,
    scenes: later(async () => (await scenes()).colorSeries),
  }),
]
