import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { V2ApiPaths } from '../../../connectivity/http/paths'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { nameFailure } from '../../../core/errors/nameFailure'
import { AppLauncher } from '../../../core/launch/AppLauncher'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStore } from '../../../core/session/DataStore'
import { Queues } from '../../../native/Queues'
import { phone } from '../../../native/phone'
import { isTokenRefused } from '../../../things/model/asksToSignIn'
import type { Item, WidgetLogin, WidgetStore } from '../core/WidgetStore'

/** All kinds of widgets write the same entry about the user, so one writes after the other. */
const queues = new Queues()

/** How widgets name the user: phone number, else e-mail, else a blank. */
export const getWidgetUser = (): string => currentUserStore.phoneNumber || currentUserStore.email || ' '

/** A run of `init`, and the access token with which it began. */
interface Run {
  at: string
  done: Promise<unknown>
}

/** Keeps the widgets of one kind up to date while the app runs. */
export abstract class WidgetController {
  hasInit = false
  private running?: Run
  protected abstract readonly name: string

  /** Whether the stored things aren't up to date yet: `init` hasn't run, or is still running. */
  isNeedInit(): boolean {
    return !this.hasInit || Boolean(this.running)
  }

  /**
   * Updates what widgets have stored of the user's things. Calls for the same user share one run. Never fails: returns
   * an empty record, or what went wrong, a number for the cloud's own codes.
   */
  async init(): Promise<unknown> {
    if (!phone.isAndroid) return {}
    await AppLauncher.waitForLauch()
    const { at } = currentUserStore
    const before = this.running
    if (before?.at === at) return before.done
    const done = (before?.done ?? Promise.resolve()).then(() => this.run(at))
    const running = { at, done }
    this.running = running
    return done.finally(() => this.running === running && (this.running = undefined))
  }
  /** Updates the stored things once, for the user with this access token. Renews a refused token, or signs the user out. */
  private async run(at: string): Promise<unknown> {
    const isCurrent = () => at === currentUserStore.at
    const reconcile = () => this.reconcile(isCurrent).then(() => ({}), toResult)
    const result = await reconcile()
    if (!isCurrent()) return {} // another user has signed in meanwhile, with a run of their own
    if (isTokenRefused(result) && (await currentUserStore.renewTokens(at))) return {} // the new token has its own run
    this.hasInit = true
    // a cloud in trouble renews no token either, and that is no reason to sign the user out
    const isOver = isTokenRefused(result) && isCurrent() && currentUserStore.isRefused
    if (isOver) await attempt(`${this.name} sign out`, () => DataStore.logoutClear())
    return result
  }
  /** Updates what widgets have stored of the user's things. Must change nothing once `isCurrent` is false. */
  protected abstract reconcile(isCurrent: () => boolean): Promise<void>

  /** Tells the widgets who is signed in. Call it after each sign-in, sign-out and new token. */
  updateLoginStatus(): Promise<unknown> {
    return attempt(`${this.name} sign-in`, async () => {
      if (!phone.isAndroid) return
      await queues.run('login', () => this.saveLogin())
      if (currentUserStore.at) await this.init()
      else this.hasInit = false
      await this.updateAll()
    })
  }
  /** Stores the signed-in user for the widgets. */
  abstract saveLogin(): Promise<void>
  /** Makes the phone render all widgets of this kind anew. */
  abstract updateAll(): Promise<unknown>
}

/** Logs why a run has failed. Returns the cloud's code for a refused token, else the error. */
function toResult(error: unknown): unknown {
  const code = HttpErrorCodes._getErrorCode(error)
  LogUtil.warn('widgets ', nameFailure(error))
  return isTokenRefused(code) ? code : error
}

/** Stores the token and the address with which widgets of a kind send their requests. */
export const saveWidgetLogin = <I extends Item>(
  store: WidgetStore<I>,
  path: 'UPDATE_DEVICE_STATUS' | 'SMART_SCENE_V2_EXCUTE',
): Promise<void> => {
  const { at } = currentUserStore
  const login: WidgetLogin = { isNotLogin: !at, userAt: at, requestUrl: HostConfigStore.config.v2 + V2ApiPaths[path] }
  return store.saveLogin(at ? { ...login, currentUserId: getWidgetUser() } : login)
}
