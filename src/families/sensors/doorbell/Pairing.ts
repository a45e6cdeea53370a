import { action, observable, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { commandThing } from '../../../things/command/commandThing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { WIFI_DOORBELL_PROTOCOL } from './protocol'

const length = 60
const closed = -1

/** The minute in which the host lets new accessories join. */
export class Pairing {
  /** Seconds that are left; -1 while nobody looks. */
  @observable accessor pairing = closed
  /** Found in the minute that is over. */
  @observable accessor addSubDevSuccess = 0
  private tick?: ReturnType<typeof setInterval>
  /** Counts what makes a start under way unwanted. */
  private turn = 0

  constructor(private readonly thing: Thing) {}
  private get device(): Thing {
    return findCurrent(this.thing) ?? this.thing
  }
  private get protocol() {
    return stateOf(this.device, WIFI_DOORBELL_PROTOCOL)
  }
  get pairingCount(): number {
    return this.protocol?.pairingCount ?? 0
  }
  get found(): number {
    return this.pairingCount || this.addSubDevSuccess
  }

  /** False when the host has refused, or nobody waits any more. */
  async start(): Promise<boolean> {
    const turn = ++this.turn
    const params = { addSubDevState: 'on', addDevTime: length, NO_SAVE_DB: true }
    this.protocol?.beginCount()
    if (!(await commandThing(this.device, params))) {
      this.protocol?.endCount()
      return false
    }
    if (turn !== this.turn) {
      this.stopHost()
      return false
    }
    clearInterval(this.tick)
    runInAction(() => {
      this.pairing = length
      this.addSubDevSuccess = 0
    })
    this.tick = setInterval(() => this.countDown(), 1000)
    return true
  }
  @action private countDown(): void {
    this.pairing--
    if (this.pairing > 0) return
    clearInterval(this.tick)
    this.addSubDevSuccess = this.pairingCount
    this.protocol?.endCount()
  }
  /** However it ends, the host stops listening. */
  @action close(): void {
    this.turn++
    if (this.pairing === closed) return
    clearInterval(this.tick)
    this.pairing = closed
    this.addSubDevSuccess = 0
    this.stopHost()
  }
  private stopHost(): void {
    this.protocol?.endCount()
    void OperatorUtils.handle(this.device, { addSubDevState: 'off', NO_SAVE_DB: true })
  }
}
