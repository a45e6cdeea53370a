import { computed, observableRef, runInAction } from 'mobx'
import { useState } from 'react'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { pressTimeout } from '../../../core/config/connectivity'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { isExpected } from '../../../core/util/isExpected'
import { toast } from '../../../ui/toasts/ToastUtil'
import { mayHaveMissed, readMissed } from '../../changes/ofThing'
import { waitingValues } from '../../command/waitingValues'
import { tellFailure } from '../../command/tellFailure'
import { DeviceHelper, isNear } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'
import { type Pace, Pacer, type PacerOptions } from './Pacer'

/** The pace while the phone reads what it has missed: only the last value is sent, after the reading. */
const whileReading: Pace = { interval: pressTimeout, live: false }

/** How a dragged value is sent. */
export interface DragOptions<V> extends Pick<PacerOptions<V>, 'distance' | 'join'> {
  thing: Thing
  pace: Pace
  /** Path of the command on the device's own interface; without it the local network isn't used. */
  path?: string
  /** `isLast`: the drag has ended. */
  toParams(value: V, isLast?: boolean): Params
  /** Called after a drag, with the newest value that the device accepted. For devices that never report their value. */
  onSettled?(accepted: V | undefined): void
}

/**
 * A value that the user drags on a device's page. Show `held` in place of the device's value, which comes later: it is set
 * from the first touch until the device has answered the last value. If that was refused, the device's value is shown again.
 */
export class DragSender<V> {
  @observableRef accessor held: V | undefined = undefined
  private readonly pacer: Pacer<V>
  private isReading = false
  /** When the user has last moved the value. */
  private movedAt = 0
  /** How many commands were sent. */
  private count = 0
  /** The newest command that the device has accepted; commands are numbered. */
  private newestAccepted: { number: number; params: Params } = { number: 0, params: {} }
  /** What the device has accepted during this drag. */
  private acceptedValue?: V

  constructor(public options: DragOptions<V>) {
    this.pacer = new Pacer<V>({
      pace: options.pace,
      distance: options.distance,
      join: options.join,
      send: (value, isLast) => this.send(value, isLast),
      onSettled: () => this.releaseHeld(),
    })
  }

  /** Uses the options of the latest render. */
  follow(options: DragOptions<V>): this {
    this.options = options
    this.updatePace()
    return this
  }
  private updatePace(): void {
    this.pacer.options.pace = this.isReading ? whileReading : this.options.pace
  }
  /** Reads what others may have changed: a lamp may take its colour and its brightness in one command. */
  private async readBefore(value: V): Promise<void> {
    const { thing, toParams } = this.options
    const keys = Object.keys(toParams(value))
    // without the cloud, the lamp's state comes from the home network
    const isHeardAtHome = isNear(thing) && !WsManager.isReady
    if (isHeardAtHome || !mayHaveMissed(thing, keys)) return
    this.isReading = true
    this.updatePace()
    await readMissed(thing, keys) // an older light is better than none
    this.isReading = false
    this.updatePace()
    this.pacer.flush()
  }
  /** Shows the device's value again. */
  private releaseHeld(): void {
    const { thing, onSettled } = this.options
    if (waitingValues.get(thing.deviceid) === this.pacer.flush) waitingValues.delete(thing.deviceid)
    const { acceptedValue } = this
    this.acceptedValue = undefined
    runInAction(() => {
      onSettled?.(acceptedValue)
      this.held = undefined
    })
  }
  private join(before: V | undefined, next: V): V {
    return before === undefined ? next : (this.options.join?.(before, next) ?? next)
  }
  private showHeld(value: V | undefined): void {
    runInAction(() => (this.held = value))
  }
  /** Adds a dragged value to the one that is shown. */
  private addToHeld(value: V): void {
    this.movedAt = Date.now()
    if (this.held === undefined) void this.readBefore(value)
    this.showHeld(this.join(this.held, value))
  }
  /** Call it with each value during a drag. */
  readonly move = (value: V): void => {
    this.addToHeld(value)
    this.pacer.move(value)
  }
  /** Call it with the value at the end of a drag. */
  readonly end = (value: V): void => {
    this.addToHeld(value)
    waitingValues.set(this.options.thing.deviceid, this.pacer.flush)
    this.pacer.end(value)
  }

  /** Sends a value. Only a failure of the last one is shown to the user. */
  private async send(value: V, isLast: boolean): Promise<boolean> {
    const { thing, path, toParams } = this.options
    if (DeviceHelper._isMainZigbeeInOTA(thing)) {
      if (isLast) toast('UPGRADING_NO_RELEVANT')
      return false
    }
    const { userId } = currentUserStore
    const wasNear = isNear(thing)
    const params = toParams(value, isLast)
    const number = ++this.count
    const LAN = thing.groupThing || thing.parentid ? undefined : path
    const result = isExpected(this.movedAt)
      ? await OperatorUtils.handle(thing, params, LAN, Boolean(LAN))
      : WsErrors.ERROR_TIMOUT // the phone has slept since
    if (userId !== currentUserStore.userId) return true
    if (result.error === 0) this.noteAccepted(thing, number, params, value)
    else if (this.pacer.isOver && number === this.count) tellFailure(thing, result, undefined, wasNear)
    return result.error === 0
  }
  /** Notes an accepted command. If a newer one was accepted before, its value is shown again. */
  private noteAccepted(thing: Thing, number: number, params: Params, value: V): void {
    if (number < this.newestAccepted.number) return thing.updateParams(this.newestAccepted.params)
    this.newestAccepted = { number, params }
    this.acceptedValue = this.join(this.acceptedValue, value)
  }
}

/** Creates the `DragSender` of a control, or of several that change the same value. */
export function useDragSender<V>(options: DragOptions<V>): DragSender<V> {
  const [sender] = useState(() => new DragSender(options))
  return sender.follow(options)
}

/**
 * One part of the value that the user is dragging, such as the tab with the touched controls: that tab stays open, even if
 * another phone changes the device. The page renders only when this part changes.
 */
export function useTouched<V, K extends keyof V>(drag: { readonly held: V | undefined }, part: K): V[K] | undefined {
  const [touched] = useState(() => computed(() => drag.held?.[part]))
  return touched.get()
}
