import { RequestQueueOperator } from '../../../../connectivity/operator/RequestQueueOperator'
import type { Result } from '../../../../core/result'
import { I18n } from '../../../../core/texts/I18n'
import { isRecord, toList, toText } from '../../../../core/util/outside'
import { paramsOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { Thing } from '../../../../things/model/Thing'
import { findCurrent } from '../../../../things/model/useCurrentThing'
import { stateOf } from '../../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { MIRAVO_PRO_PROTOCOL } from '../protocol'

/** By hand, or by the plans of the week. */
export const TempControlTriggerType = { TempControlTypeManual: 'manual', TempControlTypeAuto: 'auto' } as const
export type TriggerType = (typeof TempControlTriggerType)[keyof typeof TempControlTriggerType]
export const TempControlType = { TempControlTypeHeat: 'heat', TempControlTypeCool: 'cool' } as const
export type ControlType = (typeof TempControlType)[keyof typeof TempControlType]

interface Clock {
  hour: number
  minute: number
}
/** A target for some time of the week, by the clock of its own time zone. */
export interface AutoPlan {
  id: string
  /** In °C. */
  temperature: number
  /** 1 is Sunday; without any it holds every day. */
  dayOfWeeks?: number[]
  /** Other clients leave both out of whole days. */
  startTime?: Clock
  /** Earlier than the start it is one of the next day. */
  endTime?: Clock
  allDay: boolean
  /** Hours east of UTC. */
  zone: number
}

/** A thermostat as the panel keeps it. */
export interface Thermostat {
  id: string
  name: string
  enable: boolean
  /** By whose thermometer it goes. */
  trigger: string
  /** What it switches. */
  operations: string[]
  triggerType: TriggerType
  type: ControlType
  /** The target by hand, in °C. */
  manualTemplate: number
  /** How far the room may be from the target. */
  precision: number
  showChart: boolean
  manualTemplateF?: number
  autoPlans?: AutoPlan[]
}

/** What a panel has room for. */
export const mostThermostats = 8
export const mostPlans = 6
export const precisions = [0.5, 1, 1.5, 2] as const

const isReadable = (one: unknown): one is Thermostat => isRecord(one) && typeof one['id'] === 'string'

/** All that the panel keeps. What nobody can read stays where it is. */
export const thermostatsOf = (panel: Thing, onRefusal?: (answer: Result) => void): Stored<readonly Thermostat[]> =>
  paramsOf<readonly Thermostat[]>(
    panel,
    ['temp_control'],
    (thing) => toList<Thermostat>(stateOf(thing, MIRAVO_PRO_PROTOCOL)?.temp_control),
    (next) => ({ temp_control: next }),
    {
      async send(thing, params) {
        const answer = await RequestQueueOperator.handleWithVibrate(thing, params)
        if (answer.error !== 0) onRefusal?.(answer)
        return answer.error === 0
      },
    },
  )
export const getThermostats = (panel: Thing): Thermostat[] => thermostatsOf(panel).known().filter(isReadable)
export const getThingTempControlItem = (id: string, panel: Thing): Thermostat | undefined =>
  getThermostats(panel).find((one) => one.id === id)

/** Other clients may leave it without a name. */
export const getName = ({ name }: Thermostat): string => toText(name) || I18n.t('THERMOSTAT')
export const getPlans = ({ autoPlans }: Thermostat): AutoPlan[] =>
  toList<AutoPlan>(autoPlans).filter((plan) => isRecord(plan) && Boolean(plan.id))
export const getOperated = ({ operations }: Thermostat): string[] => toList<string>(operations)

/** Whether the panel shows °F. */
export const isPanelF = (panel: Thing): boolean =>
  DeviceFunctionCreator.isSupportPanelUnit(panel) &&
  stateOf(findCurrent(panel) ?? panel, MIRAVO_PRO_PROTOCOL)?.panelUnit === 1
