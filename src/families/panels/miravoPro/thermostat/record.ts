import { RequestQueueOperator } from '../../../../connectivity/operator/RequestQueueOperator'
import type { Result } from '../../../../core/result'
import { I18n } from '../../../../core/texts/I18n'
import { isRecord, readNumber, toList, toNumber, toNumbers, toRecord, toText } from '../../../../core/util/outside'
import { paramsOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { Thing } from '../../../../things/model/Thing'
import { toCurrent } from '../../../../things/model/useCurrentThing'
import type { Unread } from '../../../../things/protocol/PROTOCOL'
import { stateOf } from '../../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { MIRAVO_PRO_PROTOCOL } from '../protocol'

/** Whether the target is set by hand, or by the plans of the week. */
export const TempControlTriggerType = { TempControlTypeManual: 'manual', TempControlTypeAuto: 'auto' } as const
export type TriggerType = (typeof TempControlTriggerType)[keyof typeof TempControlTriggerType]
/** Whether a thermostat heats or cools. */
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
  /** 1 is Sunday; without any it is for every day. */
  dayOfWeeks?: number[]
  /** Other clients leave both out of whole days. */
  startTime?: Clock
  /** If it is earlier than the start, it is on the next day. */
  endTime?: Clock
  allDay: boolean
  /** Hours east of UTC. */
  zone?: number
}

/** A thermostat as the panel stores it. */
export interface Thermostat {
  id: string
  name: string
  enable: boolean
  /** The id of its sensor. */
  trigger: string
  /** The ids of the devices that it switches. */
  operations: string[]
  triggerType: TriggerType
  type: ControlType
  /** The target by hand, in °C; undefined before the first was set. */
  manualTemplate?: number
  /** How far the room may be from the target. */
  precision: number
  /** Whether the panel shows the sensor's temperatures as a chart. */
  showChart: boolean
  /** `manualTemplate` in °F. */
  manualTemplateF?: number
  autoPlans?: AutoPlan[]
}

/** How many thermostats a panel can have. */
export const maxThermostats = 8
/** How many plans a thermostat can have. */
export const maxPlans = 6
/** How far the room may be from the target, in °C. */
export const precisions = [0.5, 1, 1.5, 2] as const

/** Whether an entry of the panel's list has this id. */
export const isEntry = (one: unknown, id: string): one is Unread => isRecord(one) && one['id'] === id

const readClock = (time: unknown): Clock | undefined =>
  isRecord(time) ? { hour: toNumber(time['hour']), minute: toNumber(time['minute']) } : undefined
/** Reads a plan; undefined if it has no temperature. */
export function readPlanEntry(one: unknown): AutoPlan | undefined {
  const { id, temperature, dayOfWeeks, startTime, endTime, allDay, zone } = toRecord(one) as Unread
  const celsius = readNumber(temperature)
  if (!toText(id) || celsius === undefined) return undefined
  const [start, end, hours] = [readClock(startTime), readClock(endTime), readNumber(zone)]
  return {
    id: toText(id),
    temperature: celsius,
    ...(Array.isArray(dayOfWeeks) && { dayOfWeeks: toNumbers(dayOfWeeks) }),
    ...(start && { startTime: start }),
    ...(end && { endTime: end }),
    allDay: Boolean(allDay),
    ...(hours !== undefined && { zone: hours }),
  }
}

const { TempControlTypeAuto: auto, TempControlTypeManual: manual } = TempControlTriggerType
const { TempControlTypeHeat: heat, TempControlTypeCool: cool } = TempControlType
/**
 * Reads a thermostat field by field, as other clients leave some out, or write numbers as text. Undefined if it isn't
 * one.
 */
export function readThermostat(one: unknown): Thermostat | undefined {
  const { id, name, enable, trigger, operations, triggerType, type, ...more } = toRecord(one) as Unread
  if (typeof id !== 'string') return undefined
  const target = readNumber(more['manualTemplate'])
  return {
    id,
    name: toText(name),
    enable: Boolean(enable),
    trigger: toText(trigger),
    operations: toList<unknown>(operations).map(toText).filter(Boolean),
    triggerType: triggerType === auto ? auto : manual,
    type: type === heat ? heat : cool,
    ...(target && { manualTemplate: target }),
    precision: toNumber(more['precision']),
    showChart: Boolean(more['showChart']),
    autoPlans: toList<unknown>(more['autoPlans']).flatMap((plan) => readPlanEntry(plan) ?? []),
  }
}

/**
 * The panel's own list, with entries that the app can't read. To show thermostats, use `getThermostats`; to
 * change one, put the new fields into its record and leave the rest.
 */
export const thermostatsOf = (panel: Thing, onFailure?: (answer: Result) => void): Stored<readonly unknown[]> =>
  paramsOf<readonly unknown[]>(
    panel,
    ['temp_control'],
    (thing) => stateOf(thing, MIRAVO_PRO_PROTOCOL)?.temp_control ?? [],
    (next) => ({ temp_control: next }),
    {
      async send(thing, params) {
        const answer = await RequestQueueOperator.handleWithVibrate(thing, params)
        if (answer.error !== 0) onFailure?.(answer)
        return answer.error === 0
      },
    },
  )
/** The panel's thermostats, without entries that the app can't read. */
export const getThermostats = (panel: Thing): Thermostat[] =>
  thermostatsOf(panel)
    .getKnown()
    .flatMap((one) => readThermostat(one) ?? [])
/** Finds one of the panel's thermostats by its id. */
export const getThingTempControlItem = (id: string, panel: Thing): Thermostat | undefined =>
  getThermostats(panel).find((one) => one.id === id)

/** The thermostat's name; other clients may have given it none. */
export const getName = ({ name }: Pick<Thermostat, 'name'>): string => name || I18n.t('THERMOSTAT')
export const getPlans = ({ autoPlans = [] }: Thermostat): AutoPlan[] => autoPlans

/** Whether the panel shows °F. */
export const isPanelF = (panel: Thing): boolean =>
  DeviceFunctionCreator.isSupportPanelUnit(panel) && stateOf(toCurrent(panel), MIRAVO_PRO_PROTOCOL)?.panelUnit === 1
