import { observable, runInAction } from 'mobx'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'

/** What the message tab's red dot asks of the modules that know: set by the composition root. */
export interface RedDotSource {
  /** Fetches the newest notices; its failure changes nothing. */
  refresh(): Promise<unknown>
  hasNews(): Promise<boolean>
}

class RedDot {
  @observable accessor shown = false
  source?: RedDotSource
  private watchers = 0
  private listening?: { remove(): void }

  private readonly evaluate = async (): Promise<void> => {
    await this.source?.refresh().catch(() => undefined)
    const shown = (await this.source?.hasNews().catch(() => false)) ?? false
    runInAction(() => (this.shown = shown))
  }

  watch(): () => void {
    if (this.watchers++ === 0) {
      this.listening = AppEventEmitter.addListener(
        AppEventEmitter.EVENT.UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT,
        this.evaluate,
      )
      void this.evaluate()
    }
    return () => {
      if (--this.watchers === 0) this.listening?.remove()
    }
  }
}

const redDot = new RedDot()
export const getRedDot = (): RedDot => redDot
export const useRedDot = (tabKey: string): boolean => tabKey === 'MESSAGE' && redDot.shown
