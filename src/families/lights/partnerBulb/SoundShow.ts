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
import { getSoundColor, leastChange, type SoundColor } from './soundColor'

/** Of a page that is one colour, so that it changes less than three times a second. */
const colorTime = 350

/** Turns the sound around the phone into colours of a bulb, from `start` until `stop`. */
export class SoundShow {
  @observableRef accessor color: SoundColor | undefined = undefined
  /** Whoever was still asking for the microphone when the show ended doesn't begin it. */
  private run = 0
  private lastLevel = 0
  private waiting?: SoundColor
  private isSending = false
  private unseen?: SoundColor | undefined
  private pause?: ReturnType<typeof setTimeout> | undefined
  private stopListening?: () => void

  constructor(private readonly thing: Thing) {}

  async start(): Promise<void> {
    if (this.stopListening) return
    const run = ++this.run
    if (!(await mayListen()) || run !== this.run) return
    this.stopListening = onNativeEvent('onNoiseLevel', (level) => this.hear(level))
    AudioRecordModule.getNoiseLevel()
  }
  stop(): void {
    this.run++
    this.waiting = undefined
    this.unseen = undefined
    if (!this.stopListening) return
    this.stopListening()
    this.stopListening = undefined
    AudioRecordModule.stopGetNoiseLevel()
  }

  /** A whole screen must not flash: the newest colour waits until the last one has been seen. */
  private paint(color: SoundColor): void {
    this.unseen = color
    if (this.pause) return
    runInAction(() => (this.color = color))
    this.pause = setTimeout(() => {
      this.pause = undefined
      if (this.unseen && this.unseen !== color) this.paint(this.unseen)
    }, colorTime)
  }
  private hear(level: number): void {
    if (Math.abs(level - this.lastLevel) <= leastChange) return
    this.lastLevel = level
    const color = getSoundColor(level)
    this.paint(color)
    this.waiting = color
    void this.send()
  }
  /** One colour at a time: who waits is replaced by the newest. */
  private async send(): Promise<void> {
    if (this.isSending) return
    this.isSending = true
    while (this.waiting) {
      const thing = findCurrent(this.thing)
      const bulb = stateOf(thing, LAN_FIVE_COLOR_BULB_PROTOCOL)
      const color = this.waiting
      this.waiting = undefined
      if (!thing || bulb?.ltype !== RHYTHM) break
      if (isBusy(thing)) {
        // a colour now would have a bulb dance again that somebody has just turned to white, or off
        this.lastLevel = 0 // the next sound counts, however like this one
        break
      }
      const { error } = await OperatorUtils.handle(thing, bulb.toLight(RHYTHM, color), bulb.getDimmableApi(), true)
      if (error) LogUtil.info('rhythm ', thing.deviceid, ' ', error)
    }
    this.isSending = false
  }
}
