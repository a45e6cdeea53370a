import { action, observable } from 'mobx'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import { isSame } from '../../things/changes/mergeEdits'
import type { Thing } from '../../things/model/Thing'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { ListedTimer } from '../../things/timers/DeviceTimer'
import { describeProposal, setChannel } from '../../things/timers/propose'
import { TimerManager } from '../../things/timers/TimerManager'
import { CHECK_TIMER_ERROR } from '../../things/timers/timerTypes'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { nextMoment, setInfoDays, setInfoTime, timeText } from '../../ui/pickers/timeInfo'
import { askToDeleteTimers, canEnable, changeUnderOverlay, getManager, isListed, type Manager } from './actions'
import type { EditParams } from './routes'

/** A clock timer or a countdown while the user edits it. Nothing is written before the user saves. */
export class TimerDraft {
  readonly thing: Thing
  readonly timer: ListedTimer
  readonly info: DateTimeInfo
  /** The first value of the time wheels. */
  readonly time: string
  /** Counts the changes, so that observers notice them. */
  @observable private accessor changes = 0
  /** The user is deleting the timer here, so the page doesn't say that it is gone. */
  private isDeleting = false
  /** The time and the action as they were opened, as texts. */
  private readonly before: { time: string; action: string }
  /** The date of a single timer. It stays when the user changes the time. */
  private readonly day: number | undefined
  /** The action proposed for a new timer, as a text: as long as it is unchanged, the user hasn't chosen one. */
  private proposed: string | undefined

  constructor(
    readonly params: EditParams,
    /** The older editor uses the device types' own managers, and their own texts for a missing choice. */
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

  /** Makes a component follow the draft: call it while rendering, as `timer` and `info` aren't observable. */
  follow(): void {
    void this.changes
  }

  /** The time and the action as texts, to find out whether they were changed. */
  private describe() {
    const { operation } = this.timer
    const { type, dayOfWeek } = this.info
    return {
      time: JSON.stringify([type, dayOfWeek.days, timeText(this.info, this.params)]),
      action: JSON.stringify(operation?.toTimerDo(operation)),
    }
  }
  /** Whether the time or the action is new, and has to be written into the timer. */
  private hasNew(part: 'time' | 'action'): boolean {
    return !this.params.edit || this.describe()[part] !== this.before[part]
  }
  readonly isChanged = (): boolean => !isSame(this.describe(), this.before)
  /** True if the stored timer has run out, even when this copy has a new time by now. */
  private get hasPassed(): boolean {
    return !this.timer.isValid() || !this.params.timer.isValid()
  }
  /** Whether another phone has deleted the timer. */
  get isGone(): boolean {
    return Boolean(this.params.edit) && !this.isDeleting && !isListed(this.thing, this.timer)
  }

  /** When a single timer runs. If its date has passed, that is the next time at this hour. */
  get moment(): number {
    const { oneShotTimestamp } = this.info
    const at = new Date(oneShotTimestamp)
    return oneShotTimestamp > now() ? oneShotTimestamp : nextMoment([at.getHours(), at.getMinutes(), 0])
  }
  @action setTime(text: string): void {
    setInfoTime(this.info, text, this.params.timerType, this.day)
    this.changes++
  }
  @action setDays(days: readonly number[]): void {
    setInfoDays(this.info, days, this.day)
    this.changes++
  }
  /** Sets the action. Also call it after the operation was changed in place. */
  @action setOperation(operation = this.timer.operation): void {
    this.timer.operation = operation
    this.changes++
  }

  @action setOutlet(outlet: number): void {
    this.proposed = setChannel(this.thing, this.timer, outlet, this.proposed)
    this.changes++
  }

  /** Returns what writes the timer. Only the older editor uses the device types' own managers. */
  private get manager(): Manager {
    return this.isOlder ? getManager(this.thing) : TimerManager
  }

  /** Writes the draft into the timer. Tells the user if something is missing, and returns false. */
  private apply(): boolean {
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
    if (!this.apply()) return
    const { hasPassed } = this
    if (edit && !hasPassed && !this.isChanged()) return navigation.goBack()
    if (hasPassed) {
      if ((edit || !isOlder) && !canEnable(thing)) return
      timer.updateUpdateExpirationTime()
      timer.enabled = 1
    }
    const work = () => (edit ? manager.editTimer(thing, timer, hasPassed) : manager.addTimer(thing, timer))
    if (await changeUnderOverlay(thing, work)) navigation.goBack()
  }

  async delete(navigation: ScreenNavigation): Promise<void> {
    const { timer, thing, manager } = this
    if (!(await askToDeleteTimers('sure_delete', [timer.timerDesc, timer.timerExtraDesc].filter(Boolean).join(' · '))))
      return
    this.isDeleting = true
    this.isDeleting = await changeUnderOverlay(thing, () => manager.deleteTimer(thing, timer))
    if (this.isDeleting) navigation.goBack()
  }
}
