import { observable, runInAction } from 'mobx'
import { isNetConnected } from '../../../ui/toasts/isNetConnected'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { I18n } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import { advertisingEvents } from '../../../things/kits/advertising/remotes'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { findRemotes } from './names'

const patience = 10_000
const usualLimit = 32
export const getRemoteLimit = ({ template }: Thing): number => template.device.remoteLimit ?? usualLimit

/** A device learns the next remote that is pressed near it. */
export class Learning {
  @observable accessor studying = false
  private timer?: ReturnType<typeof setTimeout>
  private subscription?: { remove(): void }
  /** Counts what makes an answer under way unwanted. */
  private turn = 0

  constructor(
    private readonly thing: Thing,
    private readonly outlet: number | undefined,
    private readonly onLearned: (address: string) => void,
  ) {}
  private get device(): Thing {
    return findCurrent(this.thing) ?? this.thing
  }

  async learn(): Promise<void> {
    const { device, outlet } = this
    if (!isNetConnected()) return
    if (device.protocol.advertising) return toast('OFFLINE_NO_STUDY')
    if (findRemotes(device).length >= getRemoteLimit(device))
      return void DialogUtil.createNormalDialog({ desc: I18n.t('REMOTE_REACH_THE_LIMIT') })
    if (this.studying) return
    const turn = ++this.turn
    const known = findRemotes(device, outlet).map(({ address }) => address)
    runInAction(() => (this.studying = true))
    const result = await OperatorUtils.handleWithVibrate(device, device.protocol.study!(outlet))
    if (turn !== this.turn) return
    if (result.error) {
      this.end()
      return tellFailure(device, result)
    }
    this.timer = setTimeout(() => {
      this.end()
      toast('STUDY_TIME_OUT')
    }, patience)
    // The event doesn't say which device has learned it: another one in the home may be at it, too, even with a remote that
    // this one knows.
    const take = () => {
      const learned = findRemotes(this.device, outlet).find(({ address }) => !known.includes(address))
      if (!learned) return
      this.end()
      this.onLearned(learned.address)
    }
    this.subscription = AppEventEmitter.addListener(advertisingEvents.addrLearned, take)
    take() // the remote may have been quicker than the device's answer
  }
  end(): void {
    this.turn++
    clearTimeout(this.timer)
    this.subscription?.remove()
    runInAction(() => (this.studying = false))
  }
}
