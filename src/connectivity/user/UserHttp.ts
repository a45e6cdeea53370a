import { orNothing } from '../http/failure'
import { type FieldsOf, send } from '../http/request'
import { accountRequests as requests, type ProfileChange } from '../http/requests/account'
import { statisticsRequests, type TrackedEvents } from '../http/requests/statistics'

/** Codes that only the signed-in user may request: to delete the account, or to add an address or number. */
const ownCodeTypes = [3, 5]

/** Requests about the user's account. They only send, and neither show nor store anything. */
export const UserHttp = {
  login: (params: FieldsOf<typeof requests.login>, loginType: string) =>
    send(loginType === 'default' ? requests.login : requests.smsLogin, params),
  anonymousLogin: (params: object = {}) => send(requests.anonymousLogin, params),
  sms: (params: FieldsOf<typeof requests.sms>, at?: string) =>
    at && ownCodeTypes.includes(params.type) ? send(requests.ownSms, params, { at }) : send(requests.sms, params),
  /** Registers an account if there is a `countryCode`, else resets its password. */
  registerAndReset: (params: FieldsOf<typeof requests.register>) =>
    send('countryCode' in params ? requests.register : requests.resetPassword, params),

  updateUserAccount: (params: FieldsOf<typeof requests.updateAccount>, at: string) =>
    send(requests.updateAccount, params, { at }),
  modifyPassword: (params: FieldsOf<typeof requests.modifyPassword>, at: string) =>
    send(requests.modifyPassword, params, { at }),
  /** Deletes the account. */
  logout: (params: FieldsOf<typeof requests.deleteAccount>, at: string) => send(requests.deleteAccount, params, { at }),
  /** Signs the user out on the server; the account stays. */
  deleteUser: (at: string) => send(requests.signOut, {}, { at }),
  /** Reports that the user has scanned the QR code with which another app wants to sign in. */
  updateQrCodeStatus: (params: FieldsOf<typeof requests.qrCodeStatus>, at: string) =>
    send(requests.qrCodeStatus, params, { at }),
  /** Checks a verification code. */
  userVerifyAccount: (params: object, at: string) => send(requests.verify, params, { at }),

  refreshAt: (at: string, rt: string) => orNothing('refreshAt', send(requests.refreshTokens, { rt }, { at })),
  /** Renews the tokens of a companion app, such as the one on a watch. */
  refreshOtherClientAt: (at: string, rt: string, appid: string) =>
    orNothing('refreshOtherClientAt', send(requests.refreshTokens, { rt }, { at, appid })),
  /** Gets the first tokens for a companion app. */
  getClientAt: (params: FieldsOf<typeof requests.clientTokens>, at: string) =>
    orNothing('getClientAt', send(requests.clientTokens, params, { at })),

  getUserProfile: (at: string, userAgent?: string) => send(requests.profile, { userAgent }, { at }),
  modifyUserProfile: (update: ProfileChange, at: string) => send(requests.modifyProfile, update, { at }),
  /** Reads which new features the user has switched on. */
  getClientSetting: (at: string) => send(requests.clientSetting, {}, { at }),
  setClientSetting: (params: FieldsOf<typeof requests.setClientSetting>, at: string) =>
    send(requests.setClientSetting, params, { at }),

  /** The address of the forum's sign-in page. */
  userForumSSOSIG: async () => (await send(requests.forumAddress, {})).data ?? { url: '' },
  forumLogin: (params: FieldsOf<typeof requests.forumLogin>, at: string) => send(requests.forumLogin, params, { at }),
  /** Lets the user get messages through WeChat. */
  subscribeMsg: (params: FieldsOf<typeof requests.subscribeMsg>, at: string) =>
    send(requests.subscribeMsg, params, { at }),

  submitEventTrack: (params: TrackedEvents, at: string) => send(statisticsRequests.trackEvents, params, { at }),
  submitEventTrackWithoutAT: (params: TrackedEvents) => send(statisticsRequests.trackEventsSignedOut, params),

  getWrongEmailSuffixRequest: () => send(requests.refusedDomains, {}),
}
