import { action, observable, observableRef } from 'mobx'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import type { Thing } from '../../things/model/Thing'
import type { Operation } from '../../things/timers/DeviceTimer'
import { DurationTimer } from '../../things/timers/DurationTimer'
import { describeProposal, turnTo } from '../../things/timers/propose'
import { TimerManager } from '../../things/timers/TimerManager'
import { DurationOperationType, DurationType } from '../../things/timers/timerTypes'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { askToDelete, canAdd, canEnable, isListed, write } from './actions'
import { describeCycle } from './describeCycle'

const minute = 60_000
const { RepeatOperation, StartOperation, EndOperation } = DurationOperationType
const usualSpan = 30

/** A start that is over by the time the device hears of it would cost the first turn. */
const headStart = 10_000
const isOver = (start: Date): boolean => start.getTime() < now() + headStart
const getNextStart = (): Date => new Date(new Date(now() + headStart + minute).setSeconds(0, 0))

interface Options {
  /** The stored timer; none: a new one. */
  timer?: DurationTimer
  /** Of a new timer. */
  outlet?: number
}

/** A cycle while it is edited. Spans are minutes. Nothing is written before the user saves. */
export class CycleDraft {
  readonly timer: DurationTimer
  readonly isEdit: boolean
  /** Whether it shall run, once somebody has said so here. */
  @observable private accessor wish: number | undefined
  @observable accessor kind: DurationType
  @observable accessor period = usualSpan
  @observable accessor startSpan = usualSpan
  @observable accessor endSpan = usualSpan
  @observableRef accessor start: Date
  /** By role. Editors change them in place: then the list is made anew. */
  @observableRef accessor operations: readonly Operation[]
  private readonly before: string
  private readonly opened: Date
  /** What a new cycle repeats as long as nobody has chosen it. */
  private proposed: string | undefined
  /** It is being deleted here: that it is gone needs no word. */
  private isLeaving = false

  constructor(
    readonly thing: Thing,
    { timer, outlet }: Options,
  ) {
    this.isEdit = Boolean(timer)
    this.timer = timer?.cloneTimer(thing) ?? new DurationTimer(thing)
    this.timer.madeFor = thing.protocol?.work
    const { operation, startOperation, endOperation, durationType, period, startSpan } = this.timer
    this.kind = durationType
    this.operations = [operation, startOperation, endOperation]
    this.proposed = timer ? undefined : describeProposal(this.timer)
    this.setOutlet(outlet ?? this.timer.getOutletIndex())
    this.start = timer ? this.timer.getStart() : getNextStart()
    this.opened = this.start
    if (timer) this.period = period
    if (timer && durationType === DurationType.Alternately) {
      this.startSpan = startSpan
      this.endSpan = period - startSpan
    }
    this.before = this.toText()
  }

  /** As the device has it by now; another phone may have switched it off. */
  private get stored(): number {
    const { enableTimerList, disableTimerList } = this.thing.timerData
    const current = [...enableTimerList, ...disableTimerList].find(({ mId }) => mId === this.timer.mId)
    return (current ?? this.timer).enabled
  }
  get enabled(): number {
    return this.wish ?? this.stored
  }
  set enabled(next: number) {
    this.wish = next
  }
  private get isTurned(): boolean {
    return this.enabled !== this.stored
  }

  private toText(): string {
    const { kind, isTurned, period, startSpan, endSpan, start, operations } = this
    const actions = operations.map((operation) => operation?.toTimerDo(operation))
    return JSON.stringify([kind, isTurned, period, startSpan, endSpan, start, this.outlet, actions])
  }
  readonly isChanged = (): boolean => this.toText() !== this.before
  /** Another phone has deleted it. */
  get isGone(): boolean {
    return this.isEdit && !this.isLeaving && !isListed(this.thing, this.timer)
  }
  /** The cycle that another phone has given the channel while this one was being made. */
  findOther(): DurationTimer | undefined {
    if (this.isEdit) return undefined
    const cycles = TimerManager.getDurationTimers(this.thing) as DurationTimer[]
    return cycles.find((one) => one.mId !== this.timer.mId && one.getOutletIndex() === this.outlet)
  }

  get outlet(): number {
    return this.operations[RepeatOperation]?.outlet ?? 0
  }
  @action setOutlet(outlet: number): void {
    const repeated = { operation: this.operations[RepeatOperation], timerTemplate: this.timer.timerTemplate }
    this.proposed = turnTo(this.thing, repeated, outlet, this.proposed)
    for (const operation of this.operations) if (operation) operation.outlet = outlet
    this.operations = [...this.operations]
  }
  @action setOperation(operation: Operation, role: DurationOperationType): void {
    this.operations = Object.assign([...this.operations], { [role]: operation })
  }
  describe(role: DurationOperationType): string {
    return this.timer.timerScreenDesc(this.thing, this.operations[role])
  }

  /** Spans begin anew. Two equal actions in turn would do nothing: the second one then switches off. */
  @action setKind(kind: DurationType): void {
    if (kind === this.kind) return
    this.kind = kind
    this.period = this.startSpan = this.endSpan = usualSpan
    const end = this.operations[EndOperation]
    if (this.describe(StartOperation) === this.describe(EndOperation)) end?.turnOff?.(end)
  }
  @action exchange(): void {
    const [operation, start, end] = this.operations
    this.operations = [operation, end, start]
    ;[this.startSpan, this.endSpan] = [this.endSpan, this.startSpan]
  }

  /** Brings the draft into the timer; false when something is missing. */
  private apply(): boolean {
    const isRepeat = this.kind === DurationType.Repeat
    const spans = isRepeat ? [this.period] : [this.startSpan, this.endSpan]
    if (spans.includes(0)) {
      DialogUtil.createWarnDialog({ title: I18n.t('CYCLE_TIMER_LIMIT_2') })
      return false
    }
    const { timer, thing } = this
    const isNewStart = !this.isEdit || this.start !== this.opened
    if (isNewStart && isOver(this.start)) this.start = getNextStart()
    timer.durationType = this.kind
    if (isRepeat) timer.updateTime(this.start, this.period)
    else timer.updateTime(this.start, this.startSpan + this.endSpan, this.startSpan)
    const roles = isRepeat ? [RepeatOperation] : [StartOperation, EndOperation]
    for (const role of roles) timer.updateOpertion(this.operations[role], thing, role)
    const isComplete = roles.every((role) => this.operations[role]?.valid?.(this.operations[role]) ?? true)
    if (!isComplete) DialogUtil.createWarnDialog({ title: I18n.t('PLEASE_CHOOSE_OPERATION') })
    return isComplete
  }

  async save(navigation: ScreenNavigation): Promise<void> {
    if (this.isEdit && !this.isChanged()) return navigation.goBack()
    if (!this.apply()) return
    const { timer, thing, enabled, isTurned, isEdit } = this
    if (enabled && (isTurned || !isEdit) && !canEnable(thing)) return
    if (!isEdit && !canAdd(thing)) return
    timer.enabled = enabled
    const change = !isEdit ? 'addTimer' : isTurned ? 'toggleTimer' : 'editTimer'
    if (await write(thing, () => TimerManager[change](thing, timer))) navigation.goBack()
  }
  async delete(navigation: ScreenNavigation): Promise<void> {
    const { timer, thing } = this
    if (!(await askToDelete('sure_delete', describeCycle(thing, timer)))) return
    this.isLeaving = true
    this.isLeaving = await write(thing, () => TimerManager.deleteTimer(thing, timer))
    if (this.isLeaving) navigation.goBack()
  }
}
