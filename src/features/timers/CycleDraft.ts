import { action, observable, observableRef } from 'mobx'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import type { Thing } from '../../things/model/Thing'
import type { Operation } from '../../things/timers/DeviceTimer'
import { DurationTimer } from '../../things/timers/DurationTimer'
import { describeProposal, setChannel } from '../../things/timers/propose'
import { TimerManager } from '../../things/timers/TimerManager'
import { DurationOperationType, DurationType } from '../../things/timers/timerTypes'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { askToDeleteTimers, canAdd, canEnable, changeUnderOverlay, isListed } from './actions'
import { describeCycle } from './describeCycle'

const minute = 60_000
const { RepeatOperation, StartOperation, EndOperation } = DurationOperationType
const defaultSpan = 30

/** The least time until the first start, in ms: the device skips a start that has passed when it gets the cycle. */
const minWait = 10_000
const isTooLate = (start: Date): boolean => start.getTime() < now() + minWait
const getNextStart = (): Date => new Date(new Date(now() + minWait + minute).setSeconds(0, 0))

interface Options {
  /** The stored timer. Without it a new one is made. */
  timer?: DurationTimer
  /** The channel of a new timer. */
  outlet?: number
}

/** A cycle while the user edits it. Spans are in minutes. Nothing is written before the user saves. */
export class CycleDraft {
  readonly timer: DurationTimer
  readonly isEdit: boolean
  /** `enabled` as the user has set it on this page; undefined if they haven't. */
  @observable private accessor newEnabled: number | undefined
  @observable accessor kind: DurationType
  /** How often a single action is repeated. */
  @observable accessor period = defaultSpan
  /** How long each of two alternating actions lasts. */
  @observable accessor startSpan = defaultSpan
  @observable accessor endSpan = defaultSpan
  @observableRef accessor start: Date
  /** The actions by role. Editors change them in place, so the list is replaced to tell observers. */
  @observableRef accessor operations: readonly Operation[]
  /** The cycle as it was opened, as a text. */
  private readonly before: string
  /** The start as it was opened. */
  private readonly opened: Date
  /** The action proposed for a new cycle, as a text: as long as it is unchanged, the user hasn't chosen one. */
  private proposed: string | undefined
  /** The user is deleting the timer here, so the page doesn't say that it is gone. */
  private isDeleting = false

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

  /** `enabled` of the stored timer, which another phone may have changed. */
  private get storedEnabled(): number {
    const { enableTimerList, disableTimerList } = this.thing.timerData
    const current = [...enableTimerList, ...disableTimerList].find(({ mId }) => mId === this.timer.mId)
    return (current ?? this.timer).enabled
  }
  /** 1 if the cycle is to run, else 0. */
  get enabled(): number {
    return this.newEnabled ?? this.storedEnabled
  }
  set enabled(next: number) {
    this.newEnabled = next
  }
  /** Whether the user has switched the cycle on or off here. */
  private get isToggled(): boolean {
    return this.enabled !== this.storedEnabled
  }

  /** The spans that this kind of cycle has. */
  private get spans(): readonly number[] {
    return this.kind === DurationType.Repeat ? [this.period] : [this.startSpan, this.endSpan]
  }
  /** The actions that this kind of cycle has. */
  private get roles(): readonly DurationOperationType[] {
    return this.kind === DurationType.Repeat ? [RepeatOperation] : [StartOperation, EndOperation]
  }
  /** The cycle as a text, to find out whether it was changed. */
  private toText(): string {
    const { kind, isToggled, spans, start, outlet } = this
    const actions = this.roles.map((role) => {
      const operation = this.operations[role]
      return operation?.toTimerDo(operation)
    })
    return JSON.stringify([kind, isToggled, spans, start, outlet, actions])
  }
  readonly isChanged = (): boolean => this.toText() !== this.before
  /** Whether another phone has deleted the timer. */
  get isGone(): boolean {
    return this.isEdit && !this.isDeleting && !isListed(this.thing, this.timer)
  }
  /** A cycle that another phone has added for this channel since the page was opened. */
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
    this.proposed = setChannel(this.thing, repeated, outlet, this.proposed)
    for (const operation of this.operations) if (operation) operation.outlet = outlet
    this.operations = [...this.operations]
  }
  @action setOperation(operation: Operation, role: DurationOperationType): void {
    this.operations = Object.assign([...this.operations], { [role]: operation })
  }
  /** The action in this role, in words. */
  describe(role: DurationOperationType): string {
    return this.timer.timerScreenDesc(this.thing, this.operations[role])
  }

  /** Repeats one action or alternates two, and resets the spans. If both are equal, the second one becomes "off". */
  @action setKind(kind: DurationType): void {
    if (kind === this.kind) return
    this.kind = kind
    this.period = this.startSpan = this.endSpan = defaultSpan
    const end = this.operations[EndOperation]
    if (this.describe(StartOperation) === this.describe(EndOperation)) end?.turnOff?.(end)
  }
  /** Swaps the two alternating actions. */
  @action swapActions(): void {
    const [operation, start, end] = this.operations
    this.operations = [operation, end, start]
    ;[this.startSpan, this.endSpan] = [this.endSpan, this.startSpan]
  }

  /** Writes the draft into the timer. Tells the user if something is missing, and returns false. */
  private apply(): boolean {
    const { timer, thing, spans, roles } = this
    if (spans.includes(0)) {
      DialogUtil.createWarnDialog({ title: I18n.t('CYCLE_TIMER_LIMIT_2') })
      return false
    }
    const isNewStart = !this.isEdit || this.start !== this.opened
    if (isNewStart && isTooLate(this.start)) this.start = getNextStart()
    timer.durationType = this.kind
    if (this.kind === DurationType.Repeat) timer.updateTime(this.start, this.period)
    else timer.updateTime(this.start, this.startSpan + this.endSpan, this.startSpan)
    for (const role of roles) timer.updateOpertion(this.operations[role], thing, role)
    const isComplete = roles.every((role) => this.operations[role]?.valid?.(this.operations[role]) ?? true)
    if (!isComplete) DialogUtil.createWarnDialog({ title: I18n.t('PLEASE_CHOOSE_OPERATION') })
    return isComplete
  }

  async save(navigation: ScreenNavigation): Promise<void> {
    if (this.isEdit && !this.isChanged()) return navigation.goBack()
    if (!this.apply()) return
    const { timer, thing, enabled, isToggled, isEdit } = this
    if (enabled && (isToggled || !isEdit) && !canEnable(thing)) return
    if (!isEdit && !canAdd(thing)) return
    timer.enabled = enabled
    const save = () => (isEdit ? TimerManager.editTimer(thing, timer, isToggled) : TimerManager.addTimer(thing, timer))
    if (await changeUnderOverlay(thing, save)) navigation.goBack()
  }
  async delete(navigation: ScreenNavigation): Promise<void> {
    const { timer, thing } = this
    if (!(await askToDeleteTimers('sure_delete', describeCycle(thing, timer)))) return
    this.isDeleting = true
    this.isDeleting = await changeUnderOverlay(thing, () => TimerManager.deleteTimer(thing, timer))
    if (this.isDeleting) navigation.goBack()
  }
}
