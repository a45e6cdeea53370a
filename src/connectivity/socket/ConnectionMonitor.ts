import { autorun, observable, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { type BackgroundTimer, backgroundTimer } from '../../native/timers'

const graceTime = 30_000

interface Connection {
  readonly isReady: boolean
  activeWs(): Promise<void>
}

/** Decides when people are told that the connection is lost: not for every short break. */
class Monitor {
  @observable accessor showLost = false
  breakLoop = false
  private showLostTimer?: BackgroundTimer
  private connection?: Connection
  /** Open plug-ins want to know too; set by the composition root. */
  tellPlugins: (appOnline: boolean) => void = () => undefined

  startLostTimerMonit(connection: Connection): () => void {
    this.connection = connection
    return autorun(() => {
      const isLost = Boolean(currentUserStore.at) && !connection.isReady
      this.tellPlugins(!isLost)
      if (!isLost) return runInAction(() => (this.showLost = false))
      backgroundTimer.clearTimeout(this.showLostTimer)
      this.showLostTimer = backgroundTimer.setTimeout(() => {
        if (connection.isReady || !currentUserStore.at) return
        runInAction(() => (this.showLost = true))
        this.breakLoop = false
      }, graceTime)
    })
  }

  loopCheck(): void {
    if (currentUserStore.at && this.showLost && !this.breakLoop) void this.connection?.activeWs()
    else LogUtil.info('ConnectionMonitor nothing to do')
  }
  doBreakLoop(): void {
    this.breakLoop = true
    backgroundTimer.clearTimeout(this.showLostTimer)
  }
}

export const ConnectionMonitor = new Monitor()
