/*
 * Registers three motor devices built on one base, `door`, which holds the protocol, list, timers
 * and settings they start from. Each entry spreads the base first and then sets its own keys, so a
 * later key replaces an earlier one. The scene classes come through a dynamic import inside
 * `later`, not through a static one.
 */
import { getRollingDoorActionStr } from '../../../things/history/deviceRecords'
import { deviceType } from '../../../things/kits/deviceType'
import { motorItems } from '../../../things/kits/motor/lists'
import { motorTemplate } from '../../../things/kits/motor/motorTemplate'
import { onOffSettings } from '../../../things/kits/settings'
import { later } from '../../../things/templates/later'
import { ROLLING_DOOR_PROTOCOL, WINDOW_OPENER_PROTOCOL } from './protocol'
import { doorTimers } from './timers'

const scenes = () => import('./scenes')
/**
 * Order matters here: the keys after `motorTemplate` win over its result, while a key before it,
 * such as `protocol`, would lose to one of the same name.
 */
const door = {
  protocol: ROLLING_DOOR_PROTOCOL,
  ...motorTemplate('door'),
  list: motorItems,
  settings: {
    historyAbility: true,
    ...onOffSettings,
    operateRecordTemplate: { getActionDescStr: getRollingDoorActionStr },
  },
  timers: doorTimers,
  pageProps: { isCameraBindAble: true },
}

/**
 * A spread is shallow, so an entry's `settings` replaces the whole object of the base. Without
 * this copy the history and on/off settings would be lost.
 */
const withChildLock = { ...door.settings, supportMotorSetting: true }

/** Doors that roll up, and an opener for windows that is driven like one. */
export default [
  deviceType({
    ...door,
    uiid: 67,
    name: 'Rolling gate',
    page: 'Uiid67_RollingDoor_DetailScreen',
    settings: withChildLock,
  }),
  deviceType({
    ...door,
    uiid: 91,
    name: 'Rolling door',
    page: 'Uiid91_RollingDoor_DetailScreen',
    settings: withChildLock,
    features: ['PUSH_NOTIFY'],
    scenes: later(async () => (await scenes()).doorScenes),
  }),
  deviceType({
    ...door,
    uiid: 89,
    name: 'Window opener',
    page: 'Uiid91_RollingDoor_DetailScreen',
    protocol: WINDOW_OPENER_PROTOCOL,
    ...motorTemplate('shutter'),
    features: ['WINDOW_OPENER_INSIDE'],
    scenes: later(async () => (await scenes()).windowScenes),
  }),
]
