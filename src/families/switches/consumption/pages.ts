/** Pages of consumption, by route. */
export const consumptionPages = {
  PowerStatisticsAndHundredHistoryScreen: () => import('./PowerStatisticsAndHundredHistoryScreen'),
  ElectricityStatisticsScreen: () => import('./ElectricityStatisticsScreen'),
  PowerStatisticsMainScreen: () => import('./PowerStatisticsMainScreen'),
  AmmeterPowerStatisticsMainScreen: () => import('./AmmeterPowerStatisticsMainScreen'),
  AmmeterConsumptionHistoryScreen: () => import('./AmmeterConsumptionHistoryScreen'),
  RateDetailScreen: () => import('./RateDetailScreen'),
}
