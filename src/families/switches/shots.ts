/*
 * Maps the name of each picture to a function that brings the phone to the right page. The
 * functions open a screen with a thing found by name or with sample params, and some then press a
 * label to reach a further state. Those presses come after the opening, because the label belongs
 * to the opened page.
 */
import { I18n } from '../../core/texts/I18n'
import type { ShotPhone, Shots } from '../../ui/gallery/shots'

/**
 * Fixes the mode and its title, so the radar shots that use it differ only in the device and in
 * what is pressed afterwards.
 */
const openRadar = ({ open, thing }: ShotPhone, name: string) =>
  open('RadarModeDetailScreen', { thing: thing(name), mode: 'inductiveMode', title: I18n.t('RADAR_INDUCTIVE_MODE') })

/** Photographs of switches' pages that need more than a device: consumption, limits and radar. */
export default {
  'Energy counted': async ({ open, thing, press }) => {
    // Outlet 1 of the same device whose outlet 0 appears in the relay shot below.
    open('PowerStatisticsMainScreen', { thing: thing('Pumps'), outlet: 1 })
    await press('POWER_CURRENT_STATISTICS')
  },
  'Energy of a fridge': ({ open, thing }) => open('PowerStatisticsAndHundredHistoryScreen', { thing: thing('Fridge') }),
  'Energy of a dishwasher': ({ open, thing }) =>
    open('PowerStatisticsAndHundredHistoryScreen', { thing: thing('Dishwasher') }),
  'Energy by hours': ({ open, thing }) => open('ElectricityStatisticsScreen', { thing: thing('Dryer') }),
  'Energy of a relay': ({ open, thing }) => open('PowerStatisticsMainScreen', { thing: thing('Pumps'), outlet: 0 }),
  'Energy of an outlet': ({ open, thing }) =>
    open('AmmeterPowerStatisticsMainScreen', { thing: thing('Workshop meter'), outlet: 1 }),
  'Energy of all outlets': ({ open, thing }) =>
    open('AmmeterConsumptionHistoryScreen', { thing: thing('Workshop meter') }),
  'Channel for energy': ({ open, thing }) =>
    open('PowerStatisticsChannelSelectScreen', { thing: thing('Workshop meter'), intentPage: '' }),
  RateDetailScreen: ({ open, thing }) => open('RateDetailScreen', { thing: thing('Dishwasher') }),
  // The confirm button is pressed after opening, so the picture shows the page once its dialog has
  // been answered.
  NewProtectionSettingsScreen: async ({ open, thing, press }) => {
    open('NewProtectionSettingsScreen', { thing: thing('Washing machine') })
    await press('DIALOG_CONFIRM')
  },
  ProtectionSettingsScreen: ({ open, thing }) => open('ProtectionSettingsScreen', { thing: thing('Boiler') }),
  AmmeterOverloadDetailScreen: ({ open, thing }) =>
    open('AmmeterOverloadDetailScreen', { thing: thing('Workshop meter'), outlet: 1 }),
  // Needs no device, as everything comes through the params. The value of 230,000 lies within the
  // limits of 1,000 and 400,000.
  OverloadProtectInputScreen: ({ open }) =>
    open('OverloadProtectInputScreen', {
      name: I18n.t('PROTECTION_SETTINGS_MAX_POWER'),
      unit: 'W',
      value: 230_000,
      inputRange: { min: 1000, max: 400_000 },
      // The picture needs no result, so whatever the screen hands back is dropped.
      callBack: () => {},
    }),
  RadarModeSettingScreen: ({ open, thing }) => open('RadarModeSettingScreen', { thing: thing('Corridor lights') }),
  RadarModeDetailScreen: (phone) => openRadar(phone, 'Cloakroom light'),
  'Radar: several channels': (phone) => openRadar(phone, 'Cellar lights'),
  'Radar: time': async (phone) => {
    // The page has to be open before its listening time can be pressed.
    openRadar(phone, 'Cloakroom light')
    await phone.press('RADAR_LISTEN_TIME')
  },
  // An enabled entry for outlet 0 with three days chosen and no time ranges, which shows the page
  // with an empty effIndex.
  RadarEffectiveDetailScreen: ({ open }) =>
    open('RadarEffectiveDetailScreen', {
      effectItem: { outlet: 0, enabled: 1, days: [1, 2, 3], effIndex: [] },
      effectDetailCallBack: () => {},
    }),
  // One range is enabled and the other is not, so a single picture covers both states; the second
  // also shows a range from 00:00 to 23:59.
  RadarEffectiveTimeRangeScreen: ({ open }) =>
    open('RadarEffectiveTimeRangeScreen', {
      effIndex: [
        { index: 0, from: '18:00', to: '23:00', enabled: 1 },
        { index: 1, from: '00:00', to: '23:59', enabled: 0 },
      ],
      callBack: () => {},
    }),
} satisfies Shots
