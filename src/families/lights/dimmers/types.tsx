/*
 * Defines two dimmer types, one with whites and one with colours, on top of one set of common
 * parts. The forms given to a type's timers are also the ones its editor and its scene tasks use,
 * so all three must stay on the same forms to read each other's actions. Editors, scene tasks and
 * the playing of stored lights sit behind dynamic imports, so loading this list doesn't load them.
 */
import { onOffRecords } from '../../../things/kits/settings'
import type { Thing } from '../../../things/model/Thing'
import { later, laterView } from '../../../things/templates/later'
import type { Params } from '../../../things/templates/template'
import { lightTimers } from '../shared/lightActions'
import { bareLightType } from '../shared/lightType'
import { colorForms, whiteForms } from './forms'
import { Kesta_2_LIGHT_PROTOCOL, Kesta_5_LIGHT_PROTOCOL } from './KESTA_PROTOCOL'

/**
 * Both editors come from one module, which is evaluated once however often this is called.
 */
const editors = () => import('./timerEditors')
const WhiteEditor = laterView(async () => (await editors()).DoubleColorLightTimerAction)
const ColorEditor = laterView(async () => (await editors()).KestaFiveColorTimerAction)

/** The common parts of these dimmers. They are reached on the local network, over the cloud, or by advertisements. */
const dimmer = {
  lamp: 'ceiling',
  device: { wave: ['mdns', 'wifi'], mdnsSupport: true, requestPriority: { mdns: 5, wifi: 10 } },
  pageProps: { blueControlTip: true },
  settings: {
    remoteScreen: 'RemoteControlScreen',
    lightSceneScreen: 'PickLightSceneScreen',
    operateRecordTemplate: onOffRecords,
  },
  features: ['LOCAL_CTL', 'LIGHT_SCENE_EXCUTE'],
  more: {
    lightSceneTemplate: {
      // The import is awaited first, so a module that fails to load rejects the promise just as a
      // failed play does.
      play: async (thing: Thing, light: Params) => (await import('./playStored')).playStored(thing, light),
    },
  },
} as const

/** Dimmers that keep working without a connection, by Bluetooth advertisements. */
export default [
  bareLightType({
    ...dimmer,
    uiid: 135,
    name: 'Dimmer, whites and scenes',
    page: 'Uiid135_WhiteLight_DetailScreen',
    protocol: Kesta_2_LIGHT_PROTOCOL,
    timers: lightTimers(whiteForms, {
      operationComponent: (operation, thing) => <WhiteEditor {...{ operation, thing }} />,
    }),
    scenes: later(async () => (await import('./scenes')).whiteTasks),
  }),
  bareLightType({
    ...dimmer,
    uiid: 136,
    name: 'Dimmer, colours and scenes',
    features: [...dimmer.features, 'RHYTHM_FROM_PHONE_MIC'],
    page: 'Uiid136_ColorLight_DetailScreen',
    protocol: Kesta_5_LIGHT_PROTOCOL,
    timers: lightTimers(colorForms, {
      // Passes the two positional arguments on as the props that the editor expects.
      operationComponent: (operation, thing) => <ColorEditor {...{ operation, thing }} />,
    }),
    scenes: later(async () => (await import('./scenes')).colorTasks),
  }),
]
