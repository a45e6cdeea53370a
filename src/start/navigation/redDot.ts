import { observable, runInAction } from 'mobx'
import { hasNewArticle } from '../../connectivity/content/articles'
import { CMSManager } from '../../connectivity/content/CMSManager'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { hasRoute } from '../../core/registry'

const { UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT } = AppEventEmitter.EVENT

/** Whether the message tab has a red dot: there are new messages. */
class RedDot {
  @observable accessor shown = false
  /** Whether the message centre has unread notices. Set in `start/messages`. */
  hasUnreadNotice = (): boolean => false
  private watchers = 0
  private listening?: { remove(): void }
  /** Counts the calls of `evaluate`: only the last one's result is shown. */
  private evaluation = 0

  /** Looks for new messages and shows or hides the dot. */
  private readonly evaluate = async (): Promise<void> => {
    const evaluation = ++this.evaluation
    const shown = this.hasUnreadNotice() || (await hasNewArticle().catch(() => false))
    if (evaluation === this.evaluation) runInAction(() => (this.shown = shown)) // else the user has read the messages meanwhile
  }

  /** Keeps the red dot up to date. Returns how to stop. */
  watch(): () => void {
    if (!hasRoute('MessageHomeScreen')) return () => undefined
    if (this.watchers++ === 0) {
      this.listening = AppEventEmitter.addListener(UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT, this.evaluate)
      void CMSManager.getDataFromServer({ type: 'NOTE' }).finally(this.evaluate)
    }
    return () => {
      if (--this.watchers === 0) this.listening?.remove()
    }
  }
}

const redDot = new RedDot()
/** The red dot of the message tab, to keep it up to date. Components that only show it use `useRedDot`. */
export const getRedDot = (): RedDot => redDot
export const useRedDot = (tabKey: string): boolean => tabKey === 'MESSAGE' && redDot.shown
