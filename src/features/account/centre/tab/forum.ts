import { nameFailure } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { asksToSignIn, isOffline } from '../../shared/tell'
import { toast } from '../../../../ui/toasts/ToastUtil'

const noForumHere = 10013

/** What the forum has signed. Each value is decoded once, and its plus signs are no spaces: else the signature breaks. */
export function readSignedValues(url: string): { sso: string; sig: string } | undefined {
  const { searchParams } = new URL(url.replaceAll('+', '%2B'))
  const [sso, sig] = [searchParams.get('sso'), searchParams.get('sig')]
  return sso && sig ? { sso, sig } : undefined
}

/** Where the community lets the user in; else they know why not. */
async function signIn(): Promise<string | void> {
  const { url } = await UserHttp.userForumSSOSIG()
  const signed = url && readSignedValues(url)
  if (!signed) return toast('OPERATE_FAIL')
  const { email, phoneNumber, at } = currentUserStore
  const params = { ...signed, ...(email && { email }), ...(phoneNumber && { phoneNumber }) }
  const reply = await UserHttp.forumLogin(params, at)
  if (asksToSignIn(reply)) return
  const { error, data } = reply
  if (error === noForumHere) return currentUserStore.changedAppForumEnterHide(true)
  if (error !== 0) return toast('OPERATE_FAIL')
  return data!.redirectUrl
}

/** Opens the community's pages with the user signed in there. */
export async function openForum(navigation: ScreenNavigation): Promise<void> {
  if (isOffline('NETWORK_DISABLE')) return
  const entering = signIn().catch((failure) => {
    LogUtil.warn(`forum: ${nameFailure(failure)}`)
    toast('OPERATE_FAIL')
  })
  if (!(await LoadingUtil.during(entering))) return
  const uri = await entering
  if (!uri) return
  navigation.navigate('SystemBrowserScreen', {
    webUrl: { uri },
    title: I18n.t('USER_CENTER_SCREEN_COMMUNITY_TITLE'),
    alwaysOpenInApp: true,
    userAgent: '',
    iOSSharedCookiesEnabled: true,
    showLoading: true,
  })
}
