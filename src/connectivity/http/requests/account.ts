import { tokenRequestTimeout } from '../../../core/config/connectivity'
import type { SignInReply, Tokens, UserTimezone } from '../../../core/session/CurrentUserStore'
import { request } from '../request'

/** Identifies an account: an e-mail address, or a phone number with dialling code. */
export interface AccountName {
  email?: string
  phoneNumber?: string
}
export interface LoginFields extends AccountName {
  lang: 'cn' | 'en'
  countryCode: string
  password?: string
  verificationCode?: string
}
/** Fields of a request for a verification code, by text message or e-mail. */
export interface SMSFields extends AccountName {
  /** What the code is for: 0 registration, 1 new password, 3 deleting the account, 4 sign-in, 5 new e-mail or number. */
  type: number
  countryCode: string
}
export interface RegisterFields extends AccountName {
  verificationCode: string
  password: string
  /** Only for a registration. */
  countryCode?: string
}
export interface UserProfile extends AccountName {
  nickname?: string
  timezone?: UserTimezone
  ipCountry?: string
  /** Whether the app hides its link to the forum. */
  appForumEnterHide?: boolean | null
  /** Whether the user wants news by e-mail. Undefined if they were never asked. */
  acceptEmailAd?: boolean
}
export interface ProfileChange {
  language?: string
  timezone?: UserTimezone
  acceptEmailAd?: boolean
}
interface Switch {
  enabled: boolean
}
/** The new features that the user has switched on ("lab"). */
export interface ClientSwitches {
  nfc?: Switch
  /** Energy consumption of devices. */
  dem?: Switch
  /** Searching for several devices at once. */
  newDevicePairingPage?: Switch
  darkMode?: Switch
}

const signInOptions = { method: 'POST', auth: 'sign', pinned: true } as const
const tokenOptions = { method: 'POST', timeout: tokenRequestTimeout, force: true } as const

export const accountRequests = {
  login: request<LoginFields, SignInReply>({ ...signInOptions, path: 'LOGIN' }),
  smsLogin: request<LoginFields, SignInReply>({ ...signInOptions, path: 'SMS_LOGIN' }),
  anonymousLogin: request<object, SignInReply>({ method: 'POST', path: 'ANONYMOUS_LOGIN', auth: 'sign' }),
  register: request<RegisterFields, SignInReply>({ ...signInOptions, path: 'REGISTER' }),
  resetPassword: request<RegisterFields, SignInReply>({ ...signInOptions, path: 'RESET_PASSWORD' }),
  /** Requests a verification code by text message or e-mail, before the user has signed in. */
  sms: request<SMSFields>({ method: 'POST', path: 'GET_SMS', auth: 'sign' }),
  /** Requests a code that only the signed-in user may get. */
  ownSms: request<SMSFields>({ method: 'POST', path: 'GET_SMS' }),
  /** Changes the account's e-mail address or phone number. */
  updateAccount: request<AccountName & { verificationCode: string }>({ method: 'PUT', path: 'UPDATE_ACCOUNT' }),
  modifyPassword: request<{ oldPassword: string; newPassword: string }>({ method: 'PUT', path: 'MODIFY_PASSWORD' }),
  deleteAccount: request<{ verificationCode: string }>({ method: 'POST', path: 'DELETE_ACCOUNT' }),
  signOut: request({ method: 'DELETE', path: 'LOGOUT', bare: true }),
  /** E-mail domains that the cloud refuses. */
  refusedDomains: request<object, { domains: string[] }>({
    method: 'GET',
    path: 'PUBLIC_INVALID_EMAIL_DOMAIN',
    auth: 'sign',
    bare: true,
  }),
  /** Checks a verification code, before the user changes or deletes the account. */
  verify: request({ method: 'POST', path: 'USER_VERIFY' }),
  /** Reports that the user has scanned the QR code with which another app wants to sign in. Returns that app's name. */
  qrCodeStatus: request<{ code: string; status: 'scanned' }, { applicantName: string }>({
    method: 'PUT',
    path: 'QRCODE_STATUS',
  }),
  refreshTokens: request<{ rt: string }, Tokens>({ ...tokenOptions, isRenewal: true, path: 'REFRESH_USER_TOKEN' }),
  /** Gets separate tokens for another app of this user, such as a widget or the one on a watch. */
  clientTokens: request<{ appid: string }, Tokens>({
    ...tokenOptions,
    method: 'GET',
    path: 'GET_CLIENT_AT',
    bare: true,
  }),
  profile: request<{ userAgent?: string }, { user: UserProfile }>({ method: 'GET', path: 'USER_PROFILE' }),
  modifyProfile: request<ProfileChange>({ method: 'POST', path: 'USER_PROFILE' }),
  /** Reads which new features the user has switched on. */
  clientSetting: request<object, ClientSwitches>({ method: 'GET', path: 'USER_CLIENT_SETTING' }),
  setClientSetting: request<ClientSwitches>({ method: 'POST', path: 'USER_CLIENT_SETTING' }),
  forumAddress: request<object, { url: string }>({ method: 'GET', path: 'FORUM_SSO_SIG' }),
  forumLogin: request<{ sso: string; sig: string } & AccountName, { redirectUrl: string }>({
    method: 'POST',
    path: 'FORUM_LOGIN',
  }),
  /** Lets the user get messages through WeChat. */
  subscribeMsg: request<{ openid: string }>({ method: 'POST', path: 'SUBSCRIBE_MSG' }),
}
