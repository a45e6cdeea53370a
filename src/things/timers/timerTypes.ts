import type { Params } from '../templates/template'

/** How the device runs a timer. To the device a countdown is a "once"; a "duration" is a cycle. */
export const TimerType = { Once: 'once', Repeat: 'repeat', Duration: 'duration' } as const
export type TimerType = (typeof TimerType)[keyof typeof TimerType]

/** How the app shows a timer: the record's field `tessaly_timer_type`. */
export const QXTimerType = { Once: 'once', Repeat: 'repeat', Delay: 'delay', Duration: 'duration' } as const
export type QXTimerType = (typeof QXTimerType)[keyof typeof QXTimerType]

/** The lists on the timer pages. */
export type TimerList = 'clock' | 'countdown' | 'cycle'
/** The list that shows each kind, and whose badge counts it. */
export const timerLists: Record<QXTimerType, TimerList> = {
  once: 'clock',
  repeat: 'clock',
  delay: 'countdown',
  duration: 'cycle',
}

/** A cycle repeats one action, or alternates between two. */
export const DurationType = { Repeat: 0, Alternately: 1 } as const
export type DurationType = (typeof DurationType)[keyof typeof DurationType]

/** The actions of a cycle. */
export const DurationOperationType = { RepeatOperation: 0, StartOperation: 1, EndOperation: 2 } as const
export type DurationOperationType = (typeof DurationOperationType)[keyof typeof DurationOperationType]

/** Changes of a list of timers. */
export const OperationType = { Edit: 0, Delete: 1, Add: 2, Toggle: 3 } as const
export type OperationType = (typeof OperationType)[keyof typeof OperationType]

/** Why a device takes no further timer: too many are enabled, or there are too many at all. */
export const CHECK_TIMER_QUANTITY_ERROR = { SUCCESS: 0, ENABLE_LIMIT: 4000, TOTAL_LIMIT: 4001 } as const
/**
 * Error codes for changes by another phone since the page was opened: the timer is gone, its channel has a cycle by now, or the
 * device's channels do something else.
 */
export const OVERTAKEN = { GONE: -1001, HAS_CYCLE: -1002, OTHER_WORK: -1003 } as const
/** Why a timer can't be saved. */
export const CHECK_TIMER_ERROR = { SUCCESS: 0, PERIOD_IS_ZERO: 10001 } as const

/** A timer as devices and the cloud keep it. Times are in UTC. */
export interface TimerRecord extends Params {
  mId: string
  type: TimerType
  tessaly_timer_type: QXTimerType
  /** When it runs: a moment, "minute hour * * days" for a weekly one, or the beginning and the lengths of a cycle. */
  at: string
  /** 1 on the device, 0 in the cloud's tag. */
  enabled: number
}
