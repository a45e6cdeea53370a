import { compareStructural, observable, reaction, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'

/** How the cloud can be reached; 'up' also while no user is signed in. */
export type ConnectionState = 'up' | 'comingBack' | 'lost'
/** So long after a break the connection counts as lost. */
const patience = 10_000

interface Socket {
  readonly isReady: boolean
  activeWs(): Promise<void>
}

const isUp = ({ isReady }: Socket): boolean => !currentUserStore.at || (isReady && netWorkStore.network.isNetConnected)

/** Follows the long connection for all that is drawn; read it as `WsManager.connection`. */
class Monitor {
  @observable accessor connection: ConnectionState = 'up'
  breakLoop = false
  private showLostTimer?: ReturnType<typeof setTimeout>
  private socket?: Socket
  /** Open plug-ins want to know too; set by the composition root. */
  tellPlugins: (appOnline: boolean) => void = () => undefined

  get showLost(): boolean {
    return this.connection === 'lost'
  }

  startLostTimerMonit(socket: Socket): () => void {
    this.socket = socket
    const stops = [
      reaction(
        () => !currentUserStore.at || socket.isReady,
        (isOnline) => this.tellPlugins(isOnline),
        { fireImmediately: true },
      ),
      // the phone ends connections in the background: the time counts from the return on
      reaction(
        () => ({ isThere: isUp(socket), isInBackground: AppStateStore.appState === 'background' }),
        ({ isThere, isInBackground }) => {
          this.set(isThere ? 'up' : 'comingBack')
          if (!isThere && !isInBackground) this.showLostTimer = setTimeout(() => this.set('lost'), patience)
        },
        { fireImmediately: true, equals: compareStructural },
      ),
      () => clearTimeout(this.showLostTimer),
    ]
    return () => stops.forEach((stop) => stop())
  }
  private set(state: ConnectionState): void {
    clearTimeout(this.showLostTimer)
    if (state === 'lost') this.breakLoop = false
    runInAction(() => (this.connection = state))
  }

  loopCheck(): void {
    if (currentUserStore.at && this.showLost && !this.breakLoop) void this.socket?.activeWs()
    else LogUtil.info('ConnectionMonitor nothing to do')
  }
  doBreakLoop(): void {
    this.breakLoop = true
    clearTimeout(this.showLostTimer)
  }
}

export const ConnectionMonitor = new Monitor()
