/*
 * Opens climate screens in prepared states for the gallery. An entry gets its helpers from the
 * caller: one finds a device by name, one opens a screen with its parameters, and one presses
 * something by its text key. Entries that show a special state change the device before they open
 * the screen, while those that show a menu or a tab press after opening. Callbacks that the
 * screens ask for are filled with functions that do nothing or refuse.
 */
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { I18n } from '../../core/texts/I18n'
import type { Shots } from '../../ui/gallery/shots'
import { stateOf } from '../../things/protocol/stateOf'
import { normaliseHistory } from '../../things/kits/readings/history/normaliseHistory'
import { readHistory } from '../../things/kits/readings/history/readHistory'
import type { Thing } from '../../things/model/Thing'
import { SceneEntity } from '../../things/scenes/SceneEntity'
import { AutoMode } from './autoControl/AutoMode'
import { NEW_TEMP_HUMIDITY_PROTOCOL } from './probeSwitch/protocol'

/**
 * Reads a device's stored history and shapes it into the parameters of the history screen. The
 * same date goes into the normalising and to the chart as its beginning, so the two must stay
 * together.
 */
async function getHistoryPageParams({ deviceid }: Thing) {
  const { history } = await readHistory(deviceid)
  // Only for a device that has a history; without one, this line throws and the picture fails.
  const { date, data } = history!
  return { data: normaliseHistory(data, date, false), tempUnit: '℃', chartBeginDate: date, _onPressDownload: doNothing }
}
/** The state of a switch that follows the temperature. */
const automatic = {
  mainSwitch: 'on',
  deviceType: 'temperature',
  targets: [
    { targetHigh: 30, reaction: { switch: 'on' } },
    { targetLow: 24, reaction: { switch: 'off' } },
  ],
}
/**
 * The readings are words where numbers are usual, which is how a switch without a connected probe
 * is described here. Two entries below spread this over a device's parameters.
 */
const noProbe = { sensorType: 'errorType', currentTemperature: 'unavailable', currentHumidity: 'unavailable' }
/**
 * The history parameters above may name this constant before its line, because they are built only
 * when an entry runs, after the whole module has loaded.
 */
const doNothing = () => undefined
/**
 * Answers with a promise of false, so a screen that waits for the result is told that the change
 * didn't happen.
 */
const refuse = async () => false

export default {
  async 'Ceiling fan, automatic'({ open, thing }) {
    const fan = thing('Ceiling fan')
    // Awaited before the screen opens, so that its first drawing already shows the automatic
    // state. The pulse is turned off and the switch turned on in the same update.
    await OperatorUtils.handle(fan, { ...automatic, pulse: 'off', switch: 'on' })
    open('Uiid15_TemperatureAndHumidity_DetailScreen', { thing: fan })
  },
  'Conditions of a scene': ({ open, thing }) =>
    open('SceneDeviceInfoPickerScreen', {
      device: thing('Greenhouse'),
      scene: new SceneEntity(),
      isCondition: true,
      onSubmitDeviceInfo: doNothing,
    }),
  AutoModeScreen: ({ open, thing }) => open('AutoModeScreen', { thing: thing('Ceiling fan') }),
  AutoControlPeriodListScreen: ({ open, thing }) =>
    open('AutoControlPeriodListScreen', { thing: thing('Ceiling fan') }),
  AutoModeScreenWithEffectiveTimeScreen: ({ open, thing }) =>
    open('AutoModeScreenWithEffectiveTimeScreen', {
      thing: thing('Ceiling fan'),
      tid: '1',
      days: [1, 2, 3, 4, 5],
      type: 'range',
      startAt: '08:00',
      endAt: '20:00',
      onSubmitAutoControl: doNothing,
      onPressDelete: doNothing,
    }),
  TemperatureAndHumiditySwitchScreen: ({ open, thing }) =>
    open('TemperatureAndHumiditySwitchScreen', {
      name: I18n.t('temperature_greater', { reading: I18n.t('Temperature') }),
      AutoMode: new AutoMode({ highValue: 30 }),
      operateMoreType: true,
      callBack: doNothing,
      thing: thing('Ceiling fan'),
      unit: 'c',
    }),
  AutoControlListScreen: ({ open, thing }) =>
    open('AutoControlListScreen', { thing: thing('Greenhouse'), useUTCTime: true, onPressEnableAutoCtl: refuse }),
  ConfigAutoControlScreen({ open, thing }) {
    const greenhouse = thing('Greenhouse')
    // Takes the second automatic control of the greenhouse. The index passed below names the same
    // place in the list, so the two have to change together. The assertion needs a device with
    // this protocol.
    const actions = stateOf(greenhouse, NEW_TEMP_HUMIDITY_PROTOCOL)!.autoControl[1]
    open('ConfigAutoControlScreen', {
      thing: greenhouse,
      index: 1,
      edit: true,
      actions,
      onSubmitAutoControl: doNothing,
      onPressDelete: doNothing,
    })
  },
  TempHumiPushScreen: ({ open, thing }) =>
    open('TempHumiPushScreen', { thing: thing('Ceiling fan'), name: I18n.t('TEMP_HUMI_PUSH') }),
  TemperatureDifferenceScreen: ({ open, thing }) =>
    open('TemperatureDifferenceScreen', {
      title: I18n.t('DIFF_TEMPERATURE'),
      device: thing('Greenhouse'),
      type: 'temperatureDifference',
      onRightComponentPress: doNothing,
    }),
  SelectOneDeviceScreen: ({ open, thing }) =>
    open('SelectOneDeviceScreen', {
      device: thing('Greenhouse'),
      type: 'temperatureDifference',
      selectIdInfo: {},
      onFinishSelect: doNothing,
    }),
  HistoryDetail: async ({ open, thing }) => open('HistoryDetail', await getHistoryPageParams(thing('Greenhouse'))),
  'HistoryDetail month': async ({ open, thing, press }) => {
    // The data is awaited first, then the screen opens, and only then can the button for the month
    // be pressed.
    open('HistoryDetail', await getHistoryPageParams(thing('Greenhouse')))
    await press('UJM8_Month')
  },
  NewThermostatProgramScreen: ({ open, thing }) =>
    open('NewThermostatProgramScreen', { thing: thing('Hall thermostat') }),
  TemperatureUnitScreen: ({ open, thing }) => open('TemperatureUnitScreen', { thing: thing('Greenhouse') }),
  SmartSchedulerScreen: ({ open, thing }) => open('SmartSchedulerScreen', { thing: thing('Bedroom radiator') }),
  // The only entry here that needs no device: the screen gets just a function for saving.
  AdjustScheduleScreen: ({ open }) => open('AdjustScheduleScreen', { onSave: doNothing }),
  // Reaches the copying of a schedule as a user would, from the scheduler, so it also depends on
  // that screen showing the button.
  async CopyScheduleScreen({ open, thing, press }) {
    open('SmartSchedulerScreen', { thing: thing('Bedroom radiator') })
    await press('SCHEDULE_COPY_DEVICES')
  },
  HistoryRecordScreen: ({ open, thing }) => open('HistoryRecordScreen', { thing: thing('Bedroom radiator') }),
  // The calibration is opened from the device's settings, so the settings screen comes first and
  // the press follows.
  async 'Radiator, calibration'({ open, thing, press }) {
    open('DeviceSettingScreen', { thing: thing('Bedroom radiator') })
    await press('TEMP_CALI')
  },
  async 'Air conditioner, speed'({ open, thing, press }) {
    open('Uiid151_AirConditioner_DetailScreen', { thing: thing('Air conditioner') })
    await press('AIR_CONDITION_FAN_SPEED')
  },
  // Starts from the same detail page as the entry above; just the pressed text differs, here the
  // one for the countdown.
  async 'Air conditioner, countdown'({ open, thing, press }) {
    open('Uiid151_AirConditioner_DetailScreen', { thing: thing('Air conditioner') })
    await press('DEVICE_DETAIL_TIMER_DELAY')
  },
  'Conditions without a probe'({ open, thing }) {
    const device = thing('Ceiling fan')
    // The readings are replaced before the picker opens, so its conditions are drawn for a probe
    // that measures nothing.
    device.updateParams(noProbe)
    open('SceneDeviceInfoPickerScreen', {
      device,
      scene: new SceneEntity(),
      isCondition: true,
      onSubmitDeviceInfo: doNothing,
    })
  },
  'Greenhouse without a probe'({ open, thing }) {
    const greenhouse = thing('Greenhouse')
    // Automatic control is switched on as well, so the page shows a switch that should follow a
    // probe but gets no readings.
    greenhouse.updateParams({ ...noProbe, autoControlEnabled: 1 })
    open('Uiid181_DetailScreen', { thing: greenhouse })
  },
} satisfies Shots
