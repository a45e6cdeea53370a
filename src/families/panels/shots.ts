/*
 * Maps the name of each picture to a function that brings sample things into a certain state and
 * opens one screen with it. The helpers above the table fill the params of the panels, so an entry
 * only has to name its route and what differs from the usual state. Things are found by name
 * through `thing`, changed in place, and handed to `open`. State has to be written before the page
 * opens, except for the weekly thermostat, which has to wait for the page's own request. Entries
 * that need a tap call `press` with a text key once the page is there.
 */
import type { Shots } from '../../ui/gallery/shots'
import type { Thing } from '../../things/model/Thing'
import { SceneEntity } from '../../things/scenes/SceneEntity'
import { shownPagesOf } from './miravoPro/screen/shownPages'
import { getThermostats } from './miravoPro/thermostat/record'

/**
 * Fills callback params such as `onSaved` and `onSubmitDeviceInfo`, so whatever is chosen on the
 * opened page is dropped.
 */
const doNothing = () => undefined
/**
 * `allDay` is fixed to false here, so each period made this way is limited to its hours `from` and
 * `to`.
 */
const createPeriod = (id: string, week: number[], from: string, to: string, temperature: number) => ({
  id,
  week,
  from,
  to,
  temperature,
  allDay: false,
})
/**
 * The two periods share the days 2 to 6 but not their hours: the first ends at 08:00 and the
 * second begins at 17:30, so they don't overlap.
 */
const week = [
  createPeriod('1', [2, 3, 4, 5, 6], '06:30', '08:00', 21),
  createPeriod('2', [1, 2, 3, 4, 5, 6, 7], '17:30', '22:00', 22),
]
/** Lets the panel's thermostat control this heater. */
const setUpThermostat = (panel: Thing, heater: Thing, params: object = {}) => {
  heater.updateParams({ switch: 'on' })
  // `params` is spread last and so wins over the values here. `ATCMode` isn't among them: a caller
  // that wants the weekly mode has to pass it, as in `{ ATCMode: 1 }`, while `ATCExpect0` then
  // stays at 24.
  panel.updateParams({
    HMI_ATCDevice: { id: heater.deviceid, outlet: 0, type: 'heat', precision: 1 },
    ATCExpect0: 24,
    ...params,
  })
  // The periods go straight into the protocol object and not through `updateParams`. They replace
  // the whole `periods` object, so periods of features other than `ATC` are gone afterwards.
  Object.assign(panel.protocol, { periods: { ATC: week } })
}
/**
 * Serves the routes that need nothing but the thing, and always opens them with the office panel.
 * The union of route names keeps out pages with further required params.
 */
const openPanelPage =
  (
    route: 'DisplayComponentScreen' | 'DisplaySettingScreen' | 'TempHumidySourceScreen' | 'TemperatureCalibrateScreen',
  ) =>
  ({ open, thing }: Parameters<Shots[string]>[0]) =>
    open(route, { thing: thing('Office panel') })
/**
 * Opens the choice of what a device does in a scene: `isCondition: false` asks for actions, not
 * for conditions. The scene is created inside the function, so each opening begins with an empty
 * one.
 */
const openSceneActions =
  (name: string): Shots[string] =>
  ({ open, thing }) =>
    open('SceneDeviceInfoPickerScreen', {
      device: thing(name),
      scene: new SceneEntity(),
      isCondition: false,
      onSubmitDeviceInfo: doNothing,
    })

/** Gives the large panel pages, web pages and thermostats. */
const setUpLargePanel = ({ thing }: Parameters<Shots[string]>[0], params: object = {}): Thing => {
  const panel = thing('Large panel')
  // The order matters: the thermostat below takes its heater and its sensor from this list by
  // place, and `screenList2` takes the first two.
  const ids = ['Fan heater', 'Kettle', 'Desk lamp', 'Office air', 'Office panel'].map((name) => thing(name).deviceid)
  // Picks the first id, of the fan heater, and the fourth, of the office air sensor. A name
  // inserted before them in the list would silently give the thermostat another device.
  const [heater, , , air] = ids
  // By default it is on, set by hand to 22.5 and heating. `params` comes last, so a picture
  // changes just what it is about: `{ triggerType: 'auto', autoPlans: [] }` gives a thermostat
  // that follows plans but has none. The one plan here runs all day, which is why its start and
  // end may both be 0:00.
  const thermostat = {
    id: 'office',
    name: 'Office',
    enable: true,
    trigger: air,
    operations: [heater],
    triggerType: 'manual',
    type: 'heat',
    manualTemplate: 22.5,
    precision: 0.5,
    autoPlans: [
      {
        id: '1',
        temperature: 21,
        startTime: { hour: 0, minute: 0 },
        endTime: { hour: 0, minute: 0 },
        allDay: true,
        zone: 0,
      },
    ],
    ...params,
  }
  // Copies the thermostat after `params` has been applied, so an override such as `trigger:
  // 'gone'` reaches this one too. Its id, name, type and `enable: false` are set afterwards and
  // can't be overridden.
  const cooler = { ...thermostat, id: 'archive', name: 'Archive', type: 'cool', enable: false }
  // The first list holds all five devices, the second just the fan heater and the kettle, and only
  // the first gets a name. The office thermostat has to stay first in `temp_control`, because
  // `openThermostatPage` takes the first one that it reads back.
  panel.updateParams({
    screenList1: ids,
    screenName1: 'Office',
    screenList2: ids.slice(0, 2),
    websites: ['News', 'Weather', 'Trains'].map((name) => ({ id: name, name, url: 'https://example.org' })),
    temp_control: [thermostat, cooler],
  })
  return panel
}
/**
 * The panel is set up when the picture is opened and not when the table is built, since `thing` is
 * available only through `phone`.
 */
const openLargePanelPage =
  (
    route: 'ConfigureDeviceScreen' | 'ConfigureWebPageScreen' | 'ThemostatListScreen' | 'NewThermostatScreen',
  ): Shots[string] =>
  (phone) =>
    phone.open(route, { thing: setUpLargePanel(phone) })
/**
 * Builds on `setUpLargePanel` for the pictures about which pages the panel shows and in what
 * order.
 */
const setUpLargePanelsScreen = (phone: Parameters<Shots[string]>[0]): Thing => {
  const panel = setUpLargePanel(phone)
  // Comes after the common set-up and adds a fourth list with its name. The spelling
  // `showablePannels` is the key of the param and has to stay as it is.
  panel.updateParams({
    screenList4: ['1', '2'],
    screenName4: 'Evening',
    showablePannels: ['thingList', 'thingList1', 'sceneList', 'web'],
  })
  return panel
}
/**
 * `params` changes the office thermostat before the page opens. If it is left out, the undefined
 * value makes `setUpLargePanel` use its own default, an empty object.
 */
const openThermostatPage =
  (
    route:
      | 'ThemostatDetailScreen'
      | 'TemAndHumSettingScreen'
      | 'TemAndHumOperateChangeScreen'
      | 'ThemostatScheduleListScreen'
      | 'ThemostatScheduleScreen',
    params?: object,
  ): Shots[string] =>
  (phone) => {
    // Has to come before `getThermostats`, which reads the thermostats from the params written
    // here.
    const thing = setUpLargePanel(phone, params)
    // The page gets the thermostat as `getThermostats` reads it, not the raw object from the
    // set-up. The `!` relies on `temp_control` holding at least one entry that can be read.
    phone.open(route, { thing, detailInfo: getThermostats(thing)[0]! })
  }

/**
 * `satisfies` checks each entry against `Shots` and gives the functions their parameter types,
 * while the object keeps its exact keys.
 */
export default {
  'Large panel: pages': openLargePanelPage('ConfigureDeviceScreen'),
  'Large panel: one page': (phone) =>
    phone.open('ConfigureDeviceGroupScreen', { thing: setUpLargePanel(phone), id: 0 }),
  'Large panel: empty page': (phone) =>
    phone.open('ConfigureDeviceGroupScreen', { thing: setUpLargePanel(phone), id: 2 }),
  'Large panel: choice': (phone) => phone.open('DeviceSceneGroupSetScreen', { thing: setUpLargePanel(phone), id: 0 }),
  'Large panel: scenes': (phone) => phone.open('SceneGroupSetScreen', { thing: setUpLargePanel(phone), id: 0 }),
  'Large panel: all pages': (phone) => phone.open('ConfigureDeviceSetScreen', { thing: setUpLargePanel(phone) }),
  'Large panel: energy': (phone) => phone.open('ConfigureEnergySetScreen', { thing: setUpLargePanel(phone) }),
  'Large panel: move': (phone) => phone.open('DeviceMoveScreen', { thing: setUpLargePanel(phone), id: 0 }),
  'Large panel: web': openLargePanelPage('ConfigureWebPageScreen'),
  'Large panel: web page': (phone) => phone.open('BrowserEditScreen', { thing: setUpLargePanel(phone), id: 'News' }),
  'Large panel: its screen': (phone) => phone.open('PersonalizationSettingScreen', { thing: setUpLargePanel(phone) }),
  'Large panel: which pages': (phone) => phone.open('NewScreenSetting', { thing: setUpLargePanelsScreen(phone) }),
  'Large panel: order of pages': (phone) => {
    // Stores the shown pages first, because `chosen` in the next line is read back from this
    // thing.
    const thing = setUpLargePanelsScreen(phone)
    phone.open('PanelScreenSortScreen', { thing, chosen: shownPagesOf(thing).getKnown(), onSaved: doNothing })
  },
  'Large panel: own picture': (phone) => phone.open('CustomScreen', { thing: setUpLargePanel(phone) }),
  'Large panel: guards': ({ open, thing }) =>
    open('Uiid195_MiravoPro_SubDeviceScreen', { thing: thing('Large panel') }),
  'Home hub: developer mode': ({ open, thing }) => open('DorrikMaskRomSettingScreen', { thing: thing('Home hub') }),
  'Home hub: opens': async ({ open, thing, press }) => {
    // `rooted: false` is written before the page opens, so that the page starts from the state in
    // which the developer mode can still be opened by the press below.
    thing('Home hub').updateParams({ rooted: false })
    open('DorrikMaskRomSettingScreen', { thing: thing('Home hub') })
    await press('DORRIK_DEVE_MODE')
  },
  'Large panel: thermostats': openLargePanelPage('ThemostatListScreen'),
  'Large panel: new thermostat': openLargePanelPage('NewThermostatScreen'),
  'Large panel: heats': openThermostatPage('ThemostatDetailScreen'),
  'Large panel: thermostat off': openThermostatPage('ThemostatDetailScreen', { enable: false }),
  'Large panel: no target': openThermostatPage('ThemostatDetailScreen', { manualTemplate: undefined, enable: false }),
  'Large panel: sensor gone': openThermostatPage('ThemostatDetailScreen', { trigger: 'gone' }),
  'Large panel: by plan': openThermostatPage('ThemostatDetailScreen', { triggerType: 'auto' }),
  'Large panel: no plans': openThermostatPage('ThemostatDetailScreen', { triggerType: 'auto', autoPlans: [] }),
  'Large panel: thermostat settings': openThermostatPage('TemAndHumSettingScreen'),
  'Large panel: what it switches': openThermostatPage('TemAndHumOperateChangeScreen'),
  'Large panel: schedule': openThermostatPage('ThemostatScheduleListScreen'),
  'Large panel: plan': openThermostatPage('ThemostatScheduleScreen'),
  'Home hub: armed': ({ open, thing }) => {
    thing('Home hub').updateParams({ arm_state: 1 })
    open('Uiid204_DorrikHub_DetailScreen', { thing: thing('Home hub') })
  },
  'Home hub: one mode': ({ open, thing }) =>
    open('DorrikAlarmModeSettingScreen', { thing: thing('Home hub'), modeInfo: { tag: 'security_2' } }),
  'Home hub: siren': ({ open, thing }) =>
    open('DorrikAlarmRemindScreen', { thing: thing('Home hub'), alarmInfo: { sound: 'alarm2', countdown: 90 } }),
  'Home hub: sounds': ({ open, thing }) =>
    open('DorrikAlarmRemindMusicScreen', { thing: thing('Home hub'), alarmInfo: { sound: 'alarm2' } }),
  'Home hub: in a scene': async (phone) => {
    // Waits for the page before it presses the siren's sound, which can't be found earlier.
    await openSceneActions('Home hub')(phone)
    await phone.press('SIREN_SOUND')
  },
  'Large panel: modes': ({ open, thing }) =>
    open('intellMiravoProSecuritySettingsScreen', { thing: thing('Large panel') }),
  'Large panel: one mode': ({ open, thing }) =>
    open('MiravoProAlarmModeSettingScreen', { thing: thing('Large panel'), modeInfo: { tag: 'securitySetting2' } }),
  'Large panel: log': ({ open, thing }) => open('intellMiravoProSecurityLogsScreen', { thing: thing('Large panel') }),
  'Large panel: in a scene': openSceneActions('Large panel'),
  'Thermostat: by hand': ({ open, thing }) => {
    // No further params: the target is the 24 from `ATCExpect0`, and no mode is written.
    setUpThermostat(thing('Office panel'), thing('Fan heater'))
    open('HMIThermostatDetailScreen', { thing: thing('Office panel') })
  },
  'Thermostat: silent sensor': ({ open, thing }) => {
    const sensor = thing('Office air')
    // The sensor is offline but still named as the source: `sDeviceid` below carries its id,
    // together with `tempsource: 1`. Both parts are needed to show a thermostat whose sensor is
    // silent.
    sensor.updateParams({ online: false })
    setUpThermostat(thing('Office panel'), thing('Fan heater'), { tempsource: 1, sDeviceid: sensor.deviceid })
    open('HMIThermostatDetailScreen', { thing: thing('Office panel') })
  },
  'Thermostat: by the week': async ({ open, thing }) => {
    const panel = thing('Office panel')
    open('HMIThermostatDetailScreen', { thing: panel })
    await new Promise((done) => setTimeout(done, 1500)) // the page has asked for the week
    // Written only after the wait, because the answer to the page's own request could otherwise
    // replace the periods. `ATCExpect1` is 21, the temperature of the first period in `week`.
    setUpThermostat(panel, thing('Fan heater'), { ATCMode: 1, ATCExpect1: 21 })
  },
  'Thermostat: no week': ({ open, thing }) => {
    // Unlike the entry before, this writes the periods before the page opens, so the page's own
    // request for the week comes last. `ATCExpect1` is left out as well.
    setUpThermostat(thing('Office panel'), thing('Fan heater'), { ATCMode: 1 })
    open('HMIThermostatDetailScreen', { thing: thing('Office panel') })
  },
  'Thermostat: temperatures': ({ open, thing }) => {
    setUpThermostat(thing('Office panel'), thing('Fan heater'))
    open('TempAndEffectiveTimePeriodListScreen', { thing: thing('Office panel') })
  },
  'Thermostat: one period': ({ open, thing }) =>
    open('AddTempAndEffectiveTimePeriodScreen', { thing: thing('Office panel'), feature: 'ATC' }),
  'Thermostat: device': ({ open, thing }) => {
    // Writes `HMI_ATCDevice`, the link to the heater, which the page about the linked device
    // needs.
    setUpThermostat(thing('Office panel'), thing('Fan heater'))
    open('ShowHMIThermostatLinkDeviceScreen', { thing: thing('Office panel') })
  },
  'Thermostat: which device': ({ open, thing }) => open('SelectTaskDevice', { thing: thing('Office panel') }),
  'Panel: settings': ({ open, thing }) => open('DeviceSettingScreen', { thing: thing('Office panel') }),
  'Large panel: delete': async ({ open, thing, press }) => {
    open('DeviceSettingScreen', { thing: thing('Large panel') })
    await press('DELETE_DEVICE')
  },
  MiravoDeveloperScreen: ({ open, thing }) => open('MiravoDeveloperScreen', { thing: thing('Large panel') }),
  'Panel: source': openPanelPage('TempHumidySourceScreen'),
  'Panel: calibration': openPanelPage('TemperatureCalibrateScreen'),
  'Panel: Bluetooth sensor': ({ open, thing }) => open('ConnectBluDeviceScreen', { thing: thing('Office panel') }),
  'Panel: empty screen': openPanelPage('DisplayComponentScreen'),
  'Panel: its screen': ({ open, thing }) => {
    const panel = thing('Office panel')
    // The panel itself is one of the three, beside a heater and a hub. All are stored as `device`
    // with their device id.
    const standing = ['Fan heater', 'Office panel', 'Home hub'].map((name) => ({
      ctype: 'device',
      id: thing(name).deviceid,
    }))
    // Three devices and three idle places make six slots. `Array.from` calls the function for each
    // place, so every idle slot is an object of its own.
    panel.updateParams({ HMI_resources: [...standing, ...Array.from({ length: 3 }, () => ({ ctype: 'idle' }))] })
    open('DisplayComponentScreen', { thing: panel })
  },
  'Panel: widgets': ({ open, thing }) => open('AddDisplayComponentScreen', { thing: thing('Office panel') }),
  'Panel: display': ({ open, thing }) => {
    thing('Office panel').updateParams({ HMI_dimEnable: 1, wallpaperId: 2 })
    open('DisplaySettingScreen', { thing: thing('Office panel') })
  },
  'Panel: energy': ({ open, thing }) => {
    thing('Office panel').updateParams({ energySaving: 1 })
    open('EnergyModeSettingScreen', { thing: thing('Office panel') })
  },
} satisfies Shots
