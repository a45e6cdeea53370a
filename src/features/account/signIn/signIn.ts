import { orNothing } from '../../../connectivity/http/failure'
import type { LoginFields } from '../../../connectivity/http/requests/account'
import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { type ErrorOptions, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { DataMaskingManager } from '../../../core/log/DataMaskingManager'
import type { Result } from '../../../core/result'
import { currentUserStore, type SignInReply } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { getLoginBody, readAccount } from '../shared/accountName'
import { letIn } from '../shared/letIn'
import { toast } from '../../../ui/toasts/ToastUtil'

// Error codes of the cloud: the account belongs to another region; too many guests from this phone
const otherRegion = 10004
const tooOften = 406
/** How often one sign-in may be sent on to another region, as the cloud says that the account is there. */
export const maxRetries = 2

/** How often a visit to the sign-in may still follow an account into another region. */
export interface Visit {
  retryCount: number
}

/** Sends the request, and again to another region as long as the cloud answers that the account isn't here. */
async function sendWhereAccountIs(
  visit: Visit,
  send: () => Promise<Result<SignInReply>>,
  findRegion: (reply: Result<SignInReply>) => string,
): Promise<Result<SignInReply>> {
  for (;;) {
    const reply = await send()
    if (reply.error !== otherRegion || visit.retryCount <= 0) return reply
    visit.retryCount--
    await HostConfigStore.updateHost(findRegion(reply))
  }
}

/** Forgets when a code was sent: the next sign-in needs a new one. */
const forgetCode = (account: string) =>
  orNothing('forgetCode', currentUserStore.deleteOperateSMSInfo('login', account.trim()))

/** Signs in the user whom the cloud has accepted, even if the phone can't store it. */
async function takeUser(reply: SignInReply, body: LoginFields, account: string): Promise<void> {
  await orNothing('saveUser', currentUserStore.saveUser(reply, body))
  await HostConfigStore.updateHost(reply.region)
  await forgetCode(account)
  void orNothing('changeRegion', localeStore.changeRegion(reply.region))
}

interface Credentials {
  account: string
  /** A password, or a verification code with the type "phoneLogin". */
  secret: string
  loginType: 'default' | 'phoneLogin'
}

/** Signs in with a password or a verification code, in the region where the account is. */
export async function signIn(visit: Visit, credentials: Credentials, options: ErrorOptions): Promise<void> {
  const { secret, loginType } = credentials
  const name = await readAccount(credentials.account, localeStore.locale.countryCode)
  const { account } = name
  const body = getLoginBody(name, secret, loginType)
  visit.retryCount = maxRetries
  if (body.password) await DataMaskingManager.addSensitiveData([body.password])
  await letIn({
    send: () =>
      sendWhereAccountIs(
        visit,
        () => UserHttp.login(body, loginType),
        ({ data }) => data!.region,
      ),
    takeUser: (reply) => takeUser(reply, body, account),
    refuse: ({ error, msg }) =>
      LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(error, { ...options, errorMsg: msg, loginType }),
  })
}

/**
 * Signs in without an account. The request goes to the chosen country's region, where the cloud then keeps the guest.
 * `typedAccount` is what the sign-in page's field contains: a code that was sent to it counts as used.
 */
export async function signInAsGuest(visit: Visit, typedAccount: string, options: ErrorOptions): Promise<void> {
  const { region, countryCode } = localeStore.locale
  const takeGuest = async ({ user, ...reply }: SignInReply) => {
    // the cloud gives guests a placeholder as phone number or e-mail address, which the app must not show
    const trialNames = [user.phoneNumber, user.email].filter((name) => name !== undefined)
    const guest = { ...user, countryCode, phoneNumber: '', email: '', trialNames }
    const saving = currentUserStore.saveUser({ ...reply, region, user: guest }, { phoneNumber: '', email: '' })
    await orNothing('saveUser', saving)
    await HostConfigStore.updateHost(region)
    void orNothing('changeRegion', localeStore.changeRegion(region))
    await forgetCode(typedAccount)
  }
  await HostConfigStore.updateHost(region)
  await letIn({
    send: () =>
      sendWhereAccountIs(
        visit,
        () => UserHttp.anonymousLogin({}),
        () => region,
      ),
    takeUser: takeGuest,
    refuse({ error, msg }) {
      if (error === tooOften) toast('FREQUENT_OPERATION_TOAST')
      else LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(error, { ...options, errorMsg: msg })
    },
  })
}
