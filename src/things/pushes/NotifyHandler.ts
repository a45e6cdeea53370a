import { nameFailure } from '../../connectivity/http/failure'
import { type Message, MsgHandler } from '../../connectivity/socket/MsgHandler'
import { LogUtil } from '../../core/log/LogUtil'
import { globalNavigate } from '../../core/navigation/navigation'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { askThenLeave, hasUnsaved } from '../../ui/page/leaving'
import { afterTyping } from '../../ui/toasts/keyboard'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { homepage } from '../model/homepage'
import { homeStore } from '../model/HomeStore'
import { switchHome, tellSwitchFailure } from '../model/switchHome'

/** Handles notices about homes: one was shared with the user, or the current one was changed on another phone. */
class Handler extends MsgHandler {
  /** Homes about which the user is to be asked, with the account that was signed in. The question about the first one is open. */
  private readonly news = new Map<string, { name: string; userId: string }>()

  override toString(): string {
    return 'NotifyHandler'
  }
  override filter(message: Message): boolean {
    return message.action === 'notify' && Boolean(message.params?.familyid)
  }
  override handle({ params }: Message): void {
    const isAsking = this.news.size > 0
    this.news.set(params.familyid, { name: params.familyName ?? '', userId: currentUserStore.userId })
    if (!isAsking) afterTyping(this.askNext)
  }

  /**
   * Asks the user whether to reload the changed home, or switch to the shared one. One question at a time, once for each home.
   */
  private readonly askNext = (): void => {
    const [next] = this.news
    if (!next) return
    const [id, { name, userId }] = next
    const isHere = () => id === homeStore.currentHome.id
    const isCurrent = isHere()
    DialogUtil.createNormalDialog({
      title: I18n.t(isCurrent ? 'HOME_NOTICE_CHANGED' : 'HOME_NOTICE_SHARED'),
      desc: name,
      cancelText: I18n.t('HOME_NOTICE_LATER'),
      confirmText: I18n.t(isCurrent ? 'HOME_NOTICE_RELOAD' : 'HOME_NOTICE_SWITCH'),
      confirmCallBack: () => (isCurrent ? void this.reload() : askThenLeave(() => void this.switchTo(id))),
      isNeeded: () => currentUserStore.userId === userId && isHere() === isCurrent,
      onClosed: () => {
        this.news.delete(id)
        afterTyping(this.askNext)
      },
    })
  }

  /** Call this only after the user has agreed to leave a half-filled form. */
  switchTo(id: string): Promise<void> {
    return this.showProgress(switchHome(id), true)
  }
  reload(): Promise<void> {
    return this.showProgress(homepage())
  }
  /** Shows an overlay meanwhile, then opens the home tab. A half-filled form stays open, unless the user `agreed` to leave it. */
  private async showProgress(working: Promise<void>, agreed = false): Promise<void> {
    const isAwaited = await LoadingUtil.during(working)
    try {
      await working
      if (isAwaited && (agreed || !hasUnsaved())) globalNavigate('HomePageScreen')
    } catch (error) {
      LogUtil.error('NotifyHandler ', nameFailure(error))
      tellSwitchFailure(error)
    }
  }
}

export const NotifyHandler = new Handler()
