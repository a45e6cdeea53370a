import { computed } from 'mobx'
import { isNetConnected } from '../../../ui/toasts/isNetConnected'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { I18n } from '../../../core/texts/I18n'
import { advertisingEvents } from '../../../things/kits/advertising/remotes'
import { toast } from '../../../ui/toasts/ToastUtil'
import { AddWindow } from '../../../things/kits/hub/AddWindow'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { findRemotes } from './names'

const defaultLimit = 32
/** How many remotes a device can learn. */
export const getRemoteLimit = ({ template }: Thing): number => template.device.remoteLimit ?? defaultLimit

/** The ten seconds in which a device learns the next remote that is pressed near it. */
export class Learning extends AddWindow {
  protected override readonly seconds = 10
  private subscription?: { remove(): void }

  constructor(
    thing: Thing,
    private readonly outlet: number | undefined,
    private readonly onLearned: (address: string) => void,
  ) {
    super(thing)
  }
  /** Whether the device is learning a remote now. */
  @computed get studying(): boolean {
    return this.isStarting || this.pairing > 0
  }
  /** The command that starts the learning; the device ends it by itself. */
  protected override toParams(isOpen: boolean): Params | undefined {
    return isOpen ? this.device.protocol.study!(this.outlet) : undefined
  }

  /** Starts learning. `onLearned` is called with the address of the new remote. */
  async learn(): Promise<void> {
    const { device, outlet } = this
    if (!isNetConnected()) return
    if (device.protocol.advertising) return toast('OFFLINE_NO_STUDY')
    if (findRemotes(device).length >= getRemoteLimit(device))
      return void DialogUtil.createNormalDialog({ desc: I18n.t('REMOTE_REACH_THE_LIMIT') })
    if (this.studying) return
    const known = findRemotes(device, outlet).map(({ address }) => address)
    if (!(await this.start())) return
    // The event doesn't say which device has learned it: another one in the home may be learning, too, even the same
    // remote.
    const checkLearned = () => {
      const learned = findRemotes(this.device, outlet).find(({ address }) => !known.includes(address))
      if (!learned) return
      this.close()
      this.onLearned(learned.address)
    }
    this.subscription = AppEventEmitter.addListener(advertisingEvents.addrLearned, checkLearned)
    checkLearned() // the remote may have been quicker than the device's answer
  }
  protected override onTick(): void {
    if (!this.pairing) toast('STUDY_TIME_OUT')
  }
  protected override onEnd(): void {
    this.subscription?.remove()
  }
}
