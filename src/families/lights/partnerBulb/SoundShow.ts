import { observableRef, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { LogUtil } from '../../../core/log/LogUtil'
import { onNativeEvent } from '../../../native/events'
import { AudioRecordModule } from '../../../native/media'
import { isBusy } from '../../../things/command/onItsWay'
import { findCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { mayListen } from '../shared/mayListen'
import { LAN_FIVE_COLOR_BULB_PROTOCOL, RHYTHM } from './LAN_FIVE_COLOR_BULB_PROTOCOL'
import { getSoundColor, minChange, type SoundColor } from './soundColor'

/** The shortest time between two colours in ms: the whole page has this colour and must not flash. */
const minColorTime = 350

/** Turns the sound around the phone into colours of a bulb, from `start` until `stop`. */
export class SoundShow {
  /** The colour that the page shows; undefined before the first sound. */
  @observableRef accessor color: SoundColor | undefined = undefined
  /** Number of the latest start or stop: if the show ends while the microphone is being asked for, it doesn't start. */
  private run = 0
  private lastLevel = 0
  /** The newest colour, as long as it hasn't been sent to the bulb. */
  private waiting?: SoundColor
  private isSending = false
  /** The last colour that was sent is black. */
  private isBlack = false
  /** The newest colour, as long as the page hasn't shown it. */
  private unseen?: SoundColor | undefined
  /** Runs while the page has to keep its colour. */
  private pause?: ReturnType<typeof setTimeout> | undefined
  private stopListening?: () => void

  constructor(private readonly thing: Thing) {}

  async start(): Promise<void> {
    if (this.stopListening) return
    const run = ++this.run
    if (!(await mayListen()) || run !== this.run) return
    this.stopListening = onNativeEvent('onNoiseLevel', (level) => this.followLevel(level))
    AudioRecordModule.getNoiseLevel()
  }
  /** Returns whether it was running. */
  stop(): boolean {
    this.run++
    this.waiting = undefined
    this.unseen = undefined
    if (!this.stopListening) return false
    this.stopListening()
    this.stopListening = undefined
    AudioRecordModule.stopGetNoiseLevel()
    this.leaveColor()
    this.lastLevel = 0
    return true
  }
  /**
   * Gives the bulb the user's own colour if a quiet room has left it black. Not one that only receives: it may be off, and the
   * colour would turn it on.
   */
  private leaveColor(): void {
    const bulb = stateOf(findCurrent(this.thing), LAN_FIVE_COLOR_BULB_PROTOCOL)
    if (this.isBlack && bulb && !bulb.advertising) void this.sendColor(bulb.color)
  }

  /** Shows the newest colour, but not before the last one was visible long enough: a whole screen must not flash. */
  private showColor(color: SoundColor): void {
    this.unseen = color
    if (this.pause) return
    runInAction(() => (this.color = color))
    this.pause = setTimeout(() => {
      this.pause = undefined
      if (this.unseen && this.unseen !== color) this.showColor(this.unseen)
    }, minColorTime)
  }
  /** Turns a new loudness into a colour for the page and the bulb. */
  private followLevel(level: number): void {
    if (Math.abs(level - this.lastLevel) <= minChange) return
    this.lastLevel = level
    const color = getSoundColor(level)
    this.showColor(color)
    this.waiting = color
    void this.send()
  }
  /** Sends one colour at a time; while one is on its way, only the newest other one waits. */
  private async send(): Promise<void> {
    if (this.isSending) return
    this.isSending = true
    while (this.waiting) {
      const color = this.waiting
      this.waiting = undefined
      await this.sendColor(color)
    }
    this.isSending = false
  }
  /** Sends a colour, if the bulb is on and still follows the music. */
  private async sendColor(color: SoundColor): Promise<void> {
    const thing = findCurrent(this.thing)
    const bulb = stateOf(thing, LAN_FIVE_COLOR_BULB_PROTOCOL)
    if (!thing || bulb?.ltype !== RHYTHM || !(bulb.advertising || bulb.isOn())) return
    if (isBusy(thing)) {
      // the user has just switched the bulb to white, or off: an advertised colour would undo that
      this.lastLevel = 0 // so that the next sound is sent, even if it has the same level
      return
    }
    this.isBlack = !(color.r || color.g || color.b)
    // the kind of light isn't sent: a colour on its way would undo the white that another phone has just set
    const { ltype: _, ...light } = bulb.toLight(RHYTHM, color)
    const { error } = await OperatorUtils.handle(thing, light, bulb.getDimmableApi(), true)
    if (error) LogUtil.info('rhythm ', thing.deviceid, ' ', error)
  }
}
