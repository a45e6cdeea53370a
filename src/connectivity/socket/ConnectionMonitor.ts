import { compareStructural, observable, reaction, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'

/** The state of the connection to the cloud, for the user. Also 'up' while no user is signed in. */
export type ConnectionState = 'up' | 'comingBack' | 'lost'
/** A broken connection counts as lost after this time. */
const lostAfter = 10_000

interface Socket {
  readonly isReady: boolean
  activeWs(): Promise<void>
}

const isUp = ({ isReady }: Socket): boolean => !currentUserStore.at || (isReady && netWorkStore.network.isNetConnected)

/** Watches the connection to the cloud for pages and cards. They read the state as `WsManager.connection`. */
class Monitor {
  @observable accessor connection: ConnectionState = 'up'
  /** True after `doBreakLoop`: `loopCheck` doesn't connect. */
  breakLoop = false
  private showLostTimer?: ReturnType<typeof setTimeout>
  private socket?: Socket
  /** Reports the connection to an open plug-in. `src/start` sets the function. */
  reportToPlugins: (appOnline: boolean) => void = () => undefined

  /** Whether pages tell the user that the connection is lost. */
  get showLost(): boolean {
    return this.connection === 'lost'
  }

  /** Begins to watch the connection. Returns a function that stops this. */
  startLostTimerMonit(socket: Socket): () => void {
    this.socket = socket
    const stops = [
      reaction(
        () => !currentUserStore.at || socket.isReady,
        (isOnline) => this.reportToPlugins(isOnline),
        { fireImmediately: true },
      ),
      // the phone ends connections in the background: the time counts from the return on
      reaction(
        () => ({ isThere: isUp(socket), isInBackground: AppStateStore.appState === 'background' }),
        ({ isThere, isInBackground }) => {
          this.setConnection(isThere ? 'up' : 'comingBack')
          if (!isThere && !isInBackground) this.showLostTimer = setTimeout(() => this.setConnection('lost'), lostAfter)
        },
        { fireImmediately: true, equals: compareStructural },
      ),
      () => clearTimeout(this.showLostTimer),
    ]
    return () => stops.forEach((stop) => stop())
  }
  private setConnection(state: ConnectionState): void {
    clearTimeout(this.showLostTimer)
    if (state === 'lost') this.breakLoop = false
    runInAction(() => (this.connection = state))
  }

  /** Connects again if the connection is lost. */
  loopCheck(): void {
    if (currentUserStore.at && this.showLost && !this.breakLoop) void this.socket?.activeWs()
    else LogUtil.info('ConnectionMonitor nothing to do')
  }
  /** Keeps `loopCheck` from connecting, until the connection is lost the next time. No page needs it. */
  doBreakLoop(): void {
    this.breakLoop = true
    clearTimeout(this.showLostTimer)
  }
}

export const ConnectionMonitor = new Monitor()
