import { onOff } from '../../../things/kits/sceneKinds'
import type { SceneTemplate } from '../../../things/templates/template'
import { MonthPowerConsumptionOperation, PowerOperation, TodayPowerConsumptionOperation } from './meterConditions'

const { conditionOperations, ...rest } = onOff('switch')

/** Scenes can turn the switch on or off, and start when a reading passes an amount. */
export const meteringScenes: SceneTemplate = {
  ...rest,
  conditionOperations: {
    ...conditionOperations,
    [PowerOperation.ACTION_POWER_KEY]: PowerOperation,
    [TodayPowerConsumptionOperation.ACTION_CONSUMPTION_KEY]: TodayPowerConsumptionOperation,
    [MonthPowerConsumptionOperation.ACTION_CONSUMPTION_KEY]: MonthPowerConsumptionOperation,
  },
}
