import type { ScreenNavigation } from '../../core/module'
import type { Thing } from '../../things/model/Thing'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { DeviceTimer, ListedTimer, Operation } from '../../things/timers/DeviceTimer'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import type { getSpanParams } from '../../things/timers/spans'
import type { DurationOperationType, DurationType } from '../../things/timers/timerTypes'

interface Header {
  /** Called in place of going back. */
  navOptions?: { onLeftComponentPress?(): void }
}

/** Params of a list of timers. */
export interface ListParams extends Header {
  thing: Thing
  /** Countdowns in place of clock timers. */
  delay?: boolean
  /** Not used: the list has its own title. */
  title?: string
  /** The title of the list; only `TimerListScreen` uses it. */
  centerTitle?: string
}
/** Params of the editor of a timer. */
export interface EditParams extends Partial<ReturnType<typeof getSpanParams>> {
  timer: ListedTimer
  deviceEntity: Thing
  title: string
  /** The timer exists already; otherwise a new one is made. */
  edit?: boolean
  /** A countdown in place of a clock timer. */
  delay?: boolean
  defaultTimeObj: DateTimeInfo
}
/** Params of the page for a date and a time. */
interface StartTimeParams {
  title?: string
  date: Date
  /** Not used: the page is the same for all cycles. */
  type?: DurationType
  /** Only moments in the future may be chosen. */
  checkPastTime?: boolean
  _startTimeCallback?(date: Date): void
  /** The user says when a fault has happened, for a report. */
  isBreakDownTime?: boolean
  /** Gets the chosen moment in ms, with `isBreakDownTime`. */
  submitSelectedBreakDownTime?(time: number): void
}

/** Params of a page for choosing an action: "on", "off" and, for one of several channels, "stay". */
interface ActionParams {
  title?: string
  dafaultValue?: string
  _actionSelectCallBack(word: string): void
}

declare module '../../core/module' {
  interface Routes {
    TimerListScreen: ListParams
    /** A newer form of `TimerListScreen`. No page opens it. */
    NewTimerListScreen: ListParams
    /** Edits a timer of `TimerListScreen`. */
    DeviceTimerScreen: EditParams
    /** Edits a timer of `NewTimerListScreen`. */
    TimerEditScreen: EditParams
    /** Lists a device's cycles (timers that repeat an action), at most one for each channel. */
    DurationTimerListScreen: Omit<ListParams, 'centerTitle'>
    /** Edits the cycle of a device with one channel. */
    DurationDeviceTimerScreen: { thing: Thing; title?: string }
    /** Edits a cycle of `DurationTimerListScreen`. */
    DurationTimerEditScreen: {
      deviceEntity: Thing
      isEdit: boolean
      timer?: DurationTimer
      /** Channels without a cycle. */
      restOutlets: number[]
    }

    // These call back with the user's choice.
    /** Asks for a length of time and an action. `onSubmitTime` has to close the page. */
    TimeAndOperationPickerScreen: ReturnType<typeof getSpanParams> & {
      timer: DeviceTimer
      operation: Operation
      deviceEntity: Thing
      index?: DurationOperationType
      title?: string
      /** Not used: `index` says which action it is. */
      isStartDo?: boolean
      onSubmitTime(operation: Operation, info: DateTimeInfo, navigation: ScreenNavigation): void
    }
    /** Asks when a cycle starts or, for a support request, when a problem occurred. */
    DurationTimerStartTimerScreen: StartTimeParams
    /** Another name of `DurationTimerStartTimerScreen`, while a device is being added. */
    DurationTimerPairStartTimerScreen: StartTimeParams

    // Choices as pages of their own, for editors from outside this app.
    /** Chooses the action for a device with one channel: "on" or "off". */
    ActionChooseOneScreen: ActionParams
    /** Chooses the action for one of several channels: "on", "off" or "stay". */
    ActionChooseScreen: ActionParams
    OperationListScreen: {
      timer: DeviceTimer
      operation: Operation
      deviceEntity: Thing
      index?: DurationOperationType
      operationListCallback(operation: Operation, index?: DurationOperationType): void
    }
    /** Chooses the channel that a timer switches, and writes it into `operation`. */
    OutletChooseScreen: {
      operation: NonNullable<Operation>
      deviceEntity: Thing
      restOutlets?: readonly number[]
      _outletCallback(): void
    }
    DurationTypeChooseScreen: { type?: DurationType; _typeCallback(type: DurationType): void }
  }
}
