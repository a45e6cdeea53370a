/*
 * Lists the sensor screens for the gallery, each under a name with a function that brings the
 * phone to that view. Things are looked up by their sample names, and some entries change a
 * thing's state or press something as well. The order within an entry matters: state that the
 * first render should show is set before `open`, and presses come after it.
 */
import type { Routes } from '../../core/module'
import type { Shots } from '../../ui/gallery/shots'
import { SceneEntity } from '../../things/scenes/SceneEntity'
import { WIFI_DOORBELL_PROTOCOL } from './doorbell/protocol'
import { stateOf } from '../../things/protocol/stateOf'
import { DoorbellUtils } from './doorbell/DoorbellUtils'
import type { Thing } from '../../things/model/Thing'

const doNothing = () => undefined
/**
 * Takes the first accessory after sorting. The doorbell must have a state, or this throws; with no
 * accessories the result is undefined despite the `!`.
 */
const getAccessory = (thing: Thing) =>
  DoorbellUtils.getSortSubDevMap(stateOf(thing, WIFI_DOORBELL_PROTOCOL)!.subDevMap)[0]!

/**
 * Returns a shot for the named thing. The scene is created when the shot runs, so no two shots
 * share one.
 */
const conditionsOf =
  (name: string): Shots[string] =>
  ({ open, thing }) =>
    open('SceneDeviceInfoPickerScreen', {
      device: thing(name),
      scene: new SceneEntity(),
      isCondition: true,
      onSubmitDeviceInfo: doNothing,
    })

/** Opens the page of a sensor that has just noticed something, to be photographed. */
const noticed =
  (name: string, param: string, page: keyof Routes): Shots[string] =>
  ({ open, thing }) => {
    const sensor = thing(name)
    // Set before the page opens, so that it starts in the triggered state. For "smoke" this writes
    // `smoke: 1` and the present time. Nothing here sets it back afterwards.
    sensor.updateParams({ [param]: 1, trigTime: Date.now() })
    // `page` can be any route, so the compiler can't match its parameters and the cast silences
    // it. The caller has to name a page that takes `thing`.
    open(page, { thing: sensor } as never)
  }

export default {
  'Noticed: smoke': noticed('Smoke alarm', 'smoke', 'Uiid5026_DetailScreen'),
  'Noticed: water': noticed('Washing machine leak', 'water', 'WaterLeakDetailScreen'),
  'Noticed: movement': noticed('Hall movement', 'motion', 'MotionSensorDetailScreen'),
  'History of a sensor': ({ open, thing }) => open('ZigBeeSubDeviceHistoryScreen', { thing: thing('Hall movement') }),
  'Conditions: movement': conditionsOf('Hall movement'),
  'Conditions: buttons': conditionsOf('Bedside buttons'),
  'Conditions: climate': conditionsOf('Wine fridge'),
  'Conditions: doorbell': conditionsOf('Doorbell'),
  'Conditions: temperature': async (phone) => {
    // Reuses the shot above to open the picker, which has to be there before the press.
    await conditionsOf('Wine fridge')(phone)
    await phone.press('Temperature')
  },
  'Security: modes': ({ open, thing }) => open('intellSecuritySettingsScreen', { thing: thing('House guard') }),
  'Security: armed': async ({ open, thing }) => {
    const hub = thing('House guard')
    const [scene] = hub.deviceFeature.getDeviceSceneList()
    open('Uiid168_ZigbeeSecurityHub_DetailScreen', { thing: hub })
    await new Promise((done) => setTimeout(done, 1500)) // the page has asked how it stands
    // Comes after the wait, since an answer to the page's own question could otherwise replace it.
    // The spreads keep the rest of the scene and of its trigger and change only `current`. The hub
    // needs at least one scene, or reading `trigger` throws.
    hub.deviceFeature.setDeviceSceneList({ ...scene, trigger: { ...scene!['trigger'], current: 1 } })
  },
  'Security: one mode': ({ open, thing }) =>
    open('AlarmModeSettingScreen', { thing: thing('House guard'), modeInfo: { tag: 'defences_3' } }),
  'Security: siren': ({ open, thing }) =>
    open('ZigBeeAlarmRemindScreen', { thing: thing('House guard'), alarmInfo: { volume: 60, duration: 90 } }),
  'Security: alarms': ({ open, thing }) => open('intellSecurityLogsScreen', { thing: thing('House guard') }),
  'Security: in a scene': ({ open, thing }) =>
    open('SceneDeviceInfoPickerScreen', {
      device: thing('House guard'),
      scene: new SceneEntity(),
      isCondition: false,
      onSubmitDeviceInfo: doNothing,
    }),
  KeepStatusRemindScreen: async ({ open, thing, press }) => {
    open('KeepStatusRemindScreen', { thing: thing('Front door') })
    // Named by its key in the texts, unlike "Temperature" above, so renaming the key has to reach
    // this line too.
    await press('KEEP_STATUS_REMIND')
  },
  DoorSensorPushSettingScreen: ({ open, thing }) => open('DoorSensorPushSettingScreen', { thing: thing('Front door') }),
  TimeToDefenseScreen: async ({ open, thing, press }) => {
    open('TimeToDefenseScreen', { thing: thing('Front door') })
    await press('TIME_TO_DEFENSE')
  },
  SensitivitySettingScreen: ({ open, thing }) => open('SensitivitySettingScreen', { thing: thing('Sofa presence') }),
  HoldTimeSettingScreen: ({ open, thing }) => open('HoldTimeSettingScreen', { thing: thing('Sofa presence') }),
  // The accessory is taken from the same doorbell that is passed as `thing`; the two have to
  // belong together.
  DoorbellHostMachineScreen: ({ open, thing }) =>
    open('DoorbellHostMachineScreen', { thing: thing('Doorbell'), data: getAccessory(thing('Doorbell')) }),
  DoNotDisturbTimeSlotsScreen: ({ open, thing }) => open('DoNotDisturbTimeSlotsScreen', { thing: thing('Doorbell') }),
  EditDoNotDisturbTimeSlotsScreen: ({ open, thing }) =>
    open('EditDoNotDisturbTimeSlotsScreen', { thing: thing('Doorbell'), type: 'add' }),
  ComfortSettingScreen: ({ open, thing }) => open('ComfortSettingScreen', { thing: thing('Office air') }),
} satisfies Shots
