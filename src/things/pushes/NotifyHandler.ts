import { nameFailure } from '../../connectivity/http/failure'
import { type Message, MsgHandler } from '../../connectivity/socket/MsgHandler'
import { LogUtil } from '../../core/log/LogUtil'
import { globalNavigate } from '../../core/navigation/navigation'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { homepage } from '../model/homepage'
import { homeStore } from '../model/HomeStore'
import { switchHome, tellSwitchFailure } from '../model/switchHome'

/** Notices about homes: one was shared with the user, or the current one has changed for everybody. */
class Handler extends MsgHandler {
  override toString(): string {
    return 'NotifyHandler'
  }
  override filter(message: Message): boolean {
    return message.action === 'notify' && Boolean(message.params?.familyid)
  }
  override handle({ params }: Message): void {
    const isCurrent = params.familyid === homeStore.currentHome.id
    DialogUtil.createNormalDialog({
      title: I18n.t(isCurrent ? 'HOME_NOTICE_CHANGED' : 'HOME_NOTICE_SHARED'),
      desc: params.familyName ?? '',
      cancelText: I18n.t('HOME_NOTICE_LATER'),
      confirmText: I18n.t(isCurrent ? 'HOME_NOTICE_RELOAD' : 'HOME_NOTICE_SWITCH'),
      confirmCallBack: () => void (isCurrent ? this.reload() : this.switchTo(params.familyid)),
    })
  }

  switchTo(id: string): Promise<void> {
    return this.busy(() => switchHome(id))
  }
  reload(): Promise<void> {
    return this.busy(homepage)
  }
  private async busy(work: () => Promise<void>): Promise<void> {
    const working = work()
    const isAwaited = await LoadingUtil.during(working)
    try {
      await working
      if (isAwaited) globalNavigate('HomePageScreen')
    } catch (error) {
      LogUtil.error('NotifyHandler ', nameFailure(error))
      tellSwitchFailure(error)
    }
  }
}

export const NotifyHandler = new Handler()
