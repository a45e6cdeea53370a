import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenNavigation } from '../../../../core/module'
import type { Result } from '../../../../core/result'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { ask } from '../../../../things/model/askCloud'

/** The cloud's code for a region without a forum. */
const noForumHere = 10013

/** Reads the forum's signed values from a URL. Plus signs aren't spaces there: else the signature would be wrong. */
export function readSignedValues(url: string): { sso: string; sig: string } | undefined {
  const { searchParams } = new URL(url.replaceAll('+', '%2B'))
  const [sso, sig] = [searchParams.get('sso'), searchParams.get('sig')]
  return sso && sig ? { sso, sig } : undefined
}

/** Signs the user in to the forum. */
async function signIn() {
  const { url } = await UserHttp.userForumSSOSIG()
  const signed = url && readSignedValues(url)
  if (!signed) throw new Error('nothing signed')
  const { email, phoneNumber, at } = currentUserStore
  const params = { ...signed, ...(email && { email }), ...(phoneNumber && { phoneNumber }) }
  return UserHttp.forumLogin(params, at)
}

/** Hides the forum's entry if the cloud answers that the user's region has no forum. */
function hideEntry({ error }: Result): true | undefined {
  if (error !== noForumHere) return undefined
  currentUserStore.changedAppForumEnterHide(true)
  return true
}

/** Opens the community's pages with the user signed in there. */
export async function openForum(navigation: ScreenNavigation): Promise<void> {
  const reply = await ask(signIn, { failure: hideEntry, reload: false })
  const uri = reply?.data?.redirectUrl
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
