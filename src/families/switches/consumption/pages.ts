/** Pages of consumption, by route. */
export const consumptionPages = {
  /** A device with one meter. */
  PowerStatisticsAndHundredHistoryScreen: () => import('./PowerStatisticsAndHundredHistoryScreen'),
  /** A meter that counts each hour, with an export as a table. */
  ElectricityStatisticsScreen: () => import('./ElectricityStatisticsScreen'),
  /** One channel of a relay, or its motor. */
  PowerStatisticsMainScreen: () => import('./PowerStatisticsMainScreen'),
  /** One channel of a meter. */
  AmmeterPowerStatisticsMainScreen: () => import('./AmmeterPowerStatisticsMainScreen'),
  /** All channels of a meter. */
  AmmeterConsumptionHistoryScreen: () => import('./AmmeterConsumptionHistoryScreen'),
  RateDetailScreen: () => import('./RateDetailScreen'),
}
