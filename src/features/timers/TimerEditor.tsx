/*
 * Joins the time picker page it extends with an action and a channel, and saves or deletes the
 * timer through a manager. The chooser pages report back through `updateTimerOpertion`, whose
 * counter makes the page render again. `save` runs `check` first, which writes the chosen time and
 * the operation into `timer`, and only then sends it. Subclasses supply the `variant`, which
 * selects the manager and draws the actions.
 */
import { actionBound } from 'mobx'
import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { ListedTimer } from '../../things/timers/DeviceTimer'
import { getLockedChannels } from '../../things/timers/TimerData'
import { TimerManager } from '../../things/timers/TimerManager'
import { CHECK_TIMER_ERROR, OperationType } from '../../things/timers/timerTypes'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { QXTimePicker } from '../../ui/pickers/QXTimePicker'
import { columnsOf } from '../../ui/pickers/timeInfo'
import TimePickerScreen, { type TimePickerParts } from '../../ui/pickers/TimePickerScreen'
import { askToDelete, canEnable, getManager, type Manager, may, write } from './actions'
import { DeleteButton } from './parts'
import type { EditParams } from './routes'

/** In what the two editors differ. */
export interface EditorVariant {
  /** Families' own managers, and an operation's own words when it isn't complete. */
  isOlder: boolean
  renderActions(editor: TimerEditor): ReactNode
}

/** Edits one clock timer or one countdown. Nothing is written before the user saves. */
export abstract class TimerEditor extends TimePickerScreen {
  abstract readonly variant: EditorVariant
  readonly params = this.props.route.params as unknown as EditParams
  readonly thing: Thing = this.params.deviceEntity
  /**
   * Editing works on a clone, while a new timer is used directly. Initializers run in order, so
   * `params` and `thing` have to stand above this one.
   */
  readonly timer: ListedTimer = this.params.edit ? this.params.timer.cloneTimer(this.thing) : this.params.timer
  readonly navigation: ScreenNavigation = this.props.navigation

  override componentDidMount(): void {
    this.navigation.setParams({ onRightComponentPress: () => void this.save() })
  }

  override renderTimePicker({ onChangeTime, value, defaultStyle }: TimePickerParts): ReactNode {
    const { delay, timerType, hourSum } = this.params
    const columns = columnsOf(timerType)
    return (
      <QXTimePicker
        {...columns}
        {...{ hourSum, value }}
        hourStr={I18n.t(delay ? 'HOUR' : 'HOUR_TEXT')}
        minuteStr={I18n.t(delay ? 'MINUTE' : 'MIN')}
        secondStr={I18n.t('INCHING_SETTING_SECOND')}
        onChange={onChangeTime}
        style={defaultStyle}
      />
    )
  }
  override _createOtherComponent(): ReactNode {
    // Reading the counter ties this rendering to `updateTimerOpertion`; a change inside the plain
    // operation would otherwise go unnoticed and the old action would stay on the page.
    void this.changes
    return (
      <>
        {this.variant.renderActions(this)}
        {this.params.edit && may(this.thing, OperationType.Delete) && (
          <DeleteButton onPress={() => void this.delete()} />
        )}
      </>
    )
  }

  /** An operation is a plain record, changed in place: the page is told. */
  @actionBound updateTimerOpertion(operation?: any): void {
    // `OperationListScreen` hands over a new operation. `OutletChooseScreen` has already changed
    // the present one and passes nothing, so only the counter rises.
    if (operation) this.timer.operation = operation
    this.changes++
  }

  private get manager(): Manager {
    return this.variant.isOlder ? getManager(this.thing) : TimerManager
  }

  /** True when the timer may be sent; says what is missing otherwise. */
  private check(): boolean {
    const { timer, thing } = this
    const { operation } = timer
    if (operation?.valid && !operation.valid(operation, thing)) {
      // The prompt may be a text or a function that is called with the operation as `this`. The
      // newer editor shows the general text instead.
      const own = this.variant.isOlder && operation.verificationPrompt
      const title = typeof own === 'function' ? own.call(operation) : own
      DialogUtil.createWarnDialog({ title: title || I18n.t('PLEASE_CHOOSE_OPERATION') })
      return false
    }
    // `checkTimer` judges the timer itself, so the time and the operation must be in it first.
    timer.updateTime(this._dateTimeInfo as DateTimeInfo)
    timer.updateOpertion(operation, thing)
    const code = timer.checkTimer()
    if (code === CHECK_TIMER_ERROR.PERIOD_IS_ZERO)
      DialogUtil.createWarnDialog({ title: I18n.t('TIMING_SETTING_CANOT_ZERO'), confirmText: I18n.t('CONFIRM') })
    return code === CHECK_TIMER_ERROR.SUCCESS
  }

  async save(): Promise<void> {
    const { timer, thing, manager } = this
    const { edit } = this.params
    if (!this.check()) return
    const hasPassed = !timer.isValid()
    if (hasPassed) {
      // Saving switches an expired timer on again, so it has to fit the limit of enabled timers.
      // Only a new timer in the older editor skips this check. `canEnable` shows its own toast.
      if ((edit || !this.variant.isOlder) && !canEnable(thing)) return
      timer.updateUpdateExpirationTime()
      timer.enabled = 1
    }
    const work = () => (edit ? manager.editTimer(thing, timer, hasPassed) : manager.addTimer(thing, timer))
    // The page closes only when `write` yields true; otherwise it stays open with the user's
    // settings.
    if (await write(thing, work)) this.navigation.goBack()
  }

  async delete(): Promise<void> {
    const { timer, thing, manager } = this
    if (!(await askToDelete('sure_delete'))) return
    if (await write(thing, () => manager.deleteTimer(thing, timer))) this.navigation.goBack()
  }

  /** Some devices say by their state whether a timer chooses a channel. */
  hasOutlet(): boolean {
    return Boolean(this.timer.timerTemplate.outletAble || this.thing.protocol['showMultipleChannelTimer']?.())
  }
  getChannelName(outlet: number): string {
    return this.timer.operation.outletNames?.[outlet] ?? DeviceHelper.getDeviceChannelName(this.thing, outlet)
  }
  chooseOutlet(): void {
    const { operation } = this.timer
    const locked = getLockedChannels(this.thing)
    // With channels 0, 1 and 2 and channel 1 locked, 0 and 2 are offered. With none locked
    // `restOutlets` is left out, and the chooser falls back to the device's own list.
    const free = this.thing.timerData.getOutletIndexs().filter((outlet) => !locked.includes(outlet))
    this.navigation.navigate('OutletChooseScreen', {
      operation,
      deviceEntity: this.thing,
      _outletCallback: () => this.updateTimerOpertion(),
      ...(locked.length && { restOutlets: free }),
    })
  }
  chooseOperation(): void {
    const { timer, thing } = this
    // A device type's own page is used by the older editor only, and just if the type has one.
    const route = (this.variant.isOlder && timer.timerTemplate.CustomOperationListScreen) || 'OperationListScreen'
    this.navigation.navigate(route, {
      timer,
      operation: timer.operation,
      deviceEntity: thing,
      operationListCallback: (operation: unknown) => this.updateTimerOpertion(operation),
    })
  }
}
