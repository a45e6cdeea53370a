import type { Shots } from '../../ui/gallery/shots'

/** What devices have consumed. */
export default {
  'Energy counted': async ({ open, thing, press }) => {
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
} satisfies Shots
