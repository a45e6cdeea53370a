import { action, observable } from 'mobx'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import { isSame } from '../../things/changes/mergeEdits'
import type { Thing } from '../../things/model/Thing'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { ListedTimer } from '../../things/timers/DeviceTimer'
import { describeProposal, turnTo } from '../../things/timers/propose'
import { TimerManager } from '../../things/timers/TimerManager'
import { CHECK_TIMER_ERROR } from '../../things/timers/timerTypes'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { nextMoment, takeDays, takeTime, timeText } from '../../ui/pickers/timeInfo'
import { askToDelete, canEnable, getManager, isListed, type Manager, write } from './actions'
import type { EditParams } from './routes'

/** A clock timer or a countdown while it is edited. Nothing is written before the user saves. */
export class TimerDraft {
  readonly thing: Thing
  readonly timer: ListedTimer
  readonly info: DateTimeInfo
  /** What the wheels begin with. */
  readonly time: string
  /** Records are changed in place: who shows them counts the changes. */
  @observable accessor changes = 0
  /** It is being deleted here: that it is gone needs no word. */
  private isLeaving = false
  private readonly before: { time: string; action: string }
  /** The day for which the timer is planned: a new time keeps it. */
  private readonly day: number | undefined
  /** What a new timer does as long as nobody has said what it shall do. */
  private proposed: string | undefined

  constructor(
    readonly params: EditParams,
    /** The older editor asks the families' own managers, and says in an operation's own words that it isn't complete. */
    private readonly isOlder: boolean,
  ) {
    const { timer, deviceEntity, edit, defaultTimeObj, navigateValue } = params
    this.thing = deviceEntity
    this.timer = edit ? timer.cloneTimer(deviceEntity) : timer
    this.timer.madeFor = deviceEntity.protocol?.work
    this.info = defaultTimeObj
    this.time = navigateValue ?? timeText(defaultTimeObj, params)
    this.before = this.describe()
    this.day = edit && timer.isOnceTimer() ? defaultTimeObj.oneShotTimestamp : undefined
    this.proposed = edit ? undefined : describeProposal(this.timer)
  }

  private describe() {
    const { operation } = this.timer
    const { type, dayOfWeek } = this.info
    return {
      time: JSON.stringify([type, dayOfWeek.days, timeText(this.info, this.params)]),
      action: JSON.stringify(operation?.toTimerDo(operation)),
    }
  }
  private hasNew(part: 'time' | 'action'): boolean {
    return !this.params.edit || this.describe()[part] !== this.before[part]
  }
  readonly isChanged = (): boolean => !isSame(this.describe(), this.before)
  /** It can be saved as it stands; one that has passed then runs again. */
  get isNew(): boolean {
    return !this.params.edit || this.hasPassed
  }
  /** As the device has it: a first try that was refused has given this copy a new time already. */
  private get hasPassed(): boolean {
    return !this.timer.isValid() || !this.params.timer.isValid()
  }
  /** Another phone has deleted it. */
  get isGone(): boolean {
    return Boolean(this.params.edit) && !this.isLeaving && !isListed(this.thing, this.timer)
  }

  /** When it runs, if only once. One that has passed runs again at the next time of this name. */
  get moment(): number {
    const { oneShotTimestamp } = this.info
    const at = new Date(oneShotTimestamp)
    return oneShotTimestamp > now() ? oneShotTimestamp : nextMoment([at.getHours(), at.getMinutes(), 0])
  }
  @action setTime(text: string): void {
    takeTime(this.info, text, this.params.timerType, this.day)
    this.changes++
  }
  @action setDays(days: readonly number[]): void {
    takeDays(this.info, days, this.day)
    this.changes++
  }
  /** After a change of the operation, or with another one. */
  @action setOperation(operation = this.timer.operation): void {
    this.timer.operation = operation
    this.changes++
  }

  @action setOutlet(outlet: number): void {
    this.proposed = turnTo(this.thing, this.timer, outlet, this.proposed)
    this.changes++
  }

  private get manager(): Manager {
    return this.isOlder ? getManager(this.thing) : TimerManager
  }

  /** True when the timer may be sent; says what is missing otherwise. */
  private check(): boolean {
    const { timer, thing } = this
    const { operation } = timer
    if (operation?.valid && !operation.valid(operation)) {
      const own = this.isOlder && operation.verificationPrompt?.()
      DialogUtil.createWarnDialog({ title: own || I18n.t('PLEASE_CHOOSE_OPERATION') })
      return false
    }
    if (this.hasNew('time')) timer.updateTime(this.info)
    if (this.hasNew('action')) timer.updateOpertion(operation, thing)
    const code = timer.checkTimer()
    if (code === CHECK_TIMER_ERROR.PERIOD_IS_ZERO)
      DialogUtil.createWarnDialog({ title: I18n.t('TIMING_SETTING_CANOT_ZERO') })
    return code === CHECK_TIMER_ERROR.SUCCESS
  }

  async save(navigation: ScreenNavigation): Promise<void> {
    const { timer, thing, manager, isOlder } = this
    const { edit } = this.params
    if (!this.check()) return
    const { hasPassed } = this
    if (edit && !hasPassed && !this.isChanged()) return navigation.goBack()
    if (hasPassed) {
      if ((edit || !isOlder) && !canEnable(thing)) return
      timer.updateUpdateExpirationTime()
      timer.enabled = 1
    }
    const work = () => (edit ? manager.editTimer(thing, timer, hasPassed) : manager.addTimer(thing, timer))
    if (await write(thing, work)) navigation.goBack()
  }

  async delete(navigation: ScreenNavigation): Promise<void> {
    const { timer, thing, manager } = this
    if (!(await askToDelete('sure_delete', [timer.timerDesc, timer.timerExtraDesc].filter(Boolean).join(' · ')))) return
    this.isLeaving = true
    this.isLeaving = await write(thing, () => manager.deleteTimer(thing, timer))
    if (this.isLeaving) navigation.goBack()
  }
}
