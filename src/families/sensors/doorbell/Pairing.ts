import { observable, runInAction } from 'mobx'
import { AddWindow, addWindowLength } from '../../../things/kits/hub/AddWindow'
import { describeSilence } from '../../../things/model/stateAge'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { WIFI_DOORBELL_PROTOCOL } from './protocol'

/** Lets new accessories join the doorbell for a minute, and counts them. */
export class Pairing extends AddWindow {
  /** How many accessories the last search found. */
  @observable accessor addSubDevSuccess = 0

  private get protocol() {
    return stateOf(this.device, WIFI_DOORBELL_PROTOCOL)
  }
  /** Says that the doorbell is offline; else empty. */
  get silence(): string {
    return describeSilence(this.device)
  }
  /** How many accessories the present search has found. */
  get pairingCount(): number {
    return this.protocol?.pairingCount ?? 0
  }
  /** How many accessories the page shows as found: by the present search, or by the last one. */
  get found(): number {
    return this.pairingCount || this.addSubDevSuccess
  }

  protected toParams(isOpen: boolean): Params {
    const state = isOpen ? { addSubDevState: 'on', addDevTime: addWindowLength } : { addSubDevState: 'off' }
    return { ...state, NO_SAVE_DB: true }
  }
  protected override onStart(): void {
    runInAction(() => (this.addSubDevSuccess = 0))
    this.protocol?.beginCount()
  }
  /** Keeps the number of found accessories for the page, as the doorbell's state object resets its own. */
  protected override onEnd(): void {
    const { pairingCount } = this
    runInAction(() => (this.addSubDevSuccess = pairingCount || this.addSubDevSuccess))
    this.protocol?.endCount()
  }
}
