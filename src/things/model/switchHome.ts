import { when } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { HttpErrorCodes, SHARE_EXPIRED_MAP } from '../../core/errors/HttpErrorCodes'
import { I18n } from '../../core/texts/I18n'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import { freshness } from './freshness'
import { reloadHome } from './homepage'
import { homeStore } from './HomeStore'
import { chosenHome, showHome } from './loadHome'

/** The id of the home that the user has chosen last. Answers to earlier choices are ignored. */
let wanted = ''

/**
 * Makes another home the current one, here and in the cloud. Completes when its first things are there. Throws the cloud's
 * answer if it refuses. If only the home's things can't be read, the empty home is shown, and its list tries again.
 */
export async function switchHome(id: string): Promise<void> {
  wanted = id
  const reply = await HomeHttp.httpSwitchHome({ id })
  if (wanted !== id) return
  if (reply.error !== 0) throw reply
  chosenHome.next = id
  const shown = when(() => homeStore.currentHome.id === id)
  try {
    await Promise.race([shown, freshness.load()])
  } catch (error) {
    const home = homeStore.homeList.find((one) => one.id === id)
    if (!home) throw error
    if (home.id !== homeStore.currentHome.id) showHome(home)
  } finally {
    shown.cancel()
  }
}

/**
 * Switches the home under an overlay, on which the user may choose to stay if it takes long. `tell` shows a failure. The
 * current home is only loaded again, without an overlay.
 */
export async function goToHome(id: string, tell: (error: unknown) => void = tellSwitchFailure): Promise<void> {
  const before = homeStore.currentHome.id
  const switching = switchHome(id).catch(tell)
  if (id === before) return switching
  if ((await LoadingUtil.during(switching, I18n.t('HOME_STAY'))) || homeStore.currentHome.id !== before) return
  wanted = before
  chosenHome.next = ''
  reloadHome()
  await HomeHttp.httpSwitchHome({ id: before }).catch(() => undefined) // the next sign-in opens the home that the cloud has noted
}

/** Tells the user why the home couldn't be switched, for example because it is no longer shared with them. */
export const tellSwitchFailure = (error: unknown): void =>
  HttpErrorCodes.interceptorWithV2(error, {
    handler(code) {
      const hasEnded = code === SHARE_EXPIRED_MAP.ERROR_CODE_SHARE_EXPIRED_406
      if (hasEnded) toast('HOME_SHARE_ENDED')
      return hasEnded
    },
  })
