import type { Module } from '../../../core/module'
import type { CodeOrder } from '../shared/sendCode'

type BindType = 'bind_email' | 'bind_phone'

declare module '../../../core/module' {
  interface Routes {
    /** The tab "Me": the account, help and further pages. */
    UserCenterScreen: undefined
    UserCenterSettingScreen: undefined
    /** The account's e-mail address and phone number, and the button that deletes the account. */
    UserCenterOrvaneAccountScreen: { goBackRouteName?: string } | undefined
    /** Asks for the account's new e-mail address or phone number, and sends a code to it. */
    UserCenterBindEmailAccountScreen: {
      operateType: BindType
      account: string
      isChangeCurrentBindAccount: boolean
      goBackRouteName?: string
    }
    /** Confirms the new address or number with this code. */
    UserCenterBindEmailVerifyCodeScreen: {
      operateType: BindType
      account: string
      countryCode: string
      isChangeCurrentBindAccount: boolean
      title: string
      goBackRouteName?: string
    }
    /** Sends a code to the old address or number, `account`. The new one may be of the other kind. */
    UserCenterChangeBindEmailAccountScreen: { operateType: BindType; account: string; goBackRouteName?: string }
    /** Sets a new password with the old one. */
    UserCenterChangedPasswordScreen: undefined
    /** Sets a new password with a code, which has been sent to the account. */
    UserCenterVerifyCodeScreen: CodeOrder
    /** Deletes the account. */
    UserCenterLogoutAccountScreen: undefined
    UserCenterPatternLockScreen: undefined
    /** Turns the pattern lock on and off, and leads to another pattern. */
    ChangeGestureAndSwitchScreen: undefined
    /** Asks for the present pattern, before it is changed or the lock is turned off. */
    checkGestureScreen: { turnsOff: boolean }
    UserCenterSelectLanguageScreen: undefined
    UserCenterDarkModeScreen: undefined
    UserCenterEmailNewsScreen: undefined
    /** Features that are still being tried out. `NFCSwitch`: NFC tags are among them. */
    UserCenterLabScreen: { NFCSwitch: boolean } | undefined
    /** The three pages on which a guest, who tries the app without an account, creates one. */
    PerfectUserInfoIntroduceScreen: undefined
    PerfectUserInfoInputScreen: undefined
    PerfectUserInfoVerifyCodeScreen: CodeOrder & { title: string }
    UserCenterAboutScreen: undefined
    UserCenterOrvaneSupportScreen: undefined
  }
}

export const centreScreens: Module['screens'] = {
  UserCenterScreen: () => import('./tab/UserCenterScreen'),
  UserCenterSettingScreen: () => import('./settings/UserCenterSettingScreen'),
  UserCenterOrvaneAccountScreen: () => import('./binding/UserCenterOrvaneAccountScreen'),
  UserCenterBindEmailAccountScreen: () => import('./binding/UserCenterBindEmailAccountScreen'),
  UserCenterBindEmailVerifyCodeScreen: () => import('./binding/UserCenterBindEmailVerifyCodeScreen'),
  UserCenterChangeBindEmailAccountScreen: () => import('./binding/UserCenterChangeBindEmailAccountScreen'),
  UserCenterChangedPasswordScreen: () => import('./settings/UserCenterChangedPasswordScreen'),
  UserCenterVerifyCodeScreen: () => import('./settings/UserCenterVerifyCodeScreen'),
  UserCenterLogoutAccountScreen: () => import('./leave/UserCenterLogoutAccountScreen'),
  UserCenterPatternLockScreen: () => import('./lock/UserCenterPatternLockScreen'),
  ChangeGestureAndSwitchScreen: () => import('./lock/ChangeGestureAndSwitchScreen'),
  checkGestureScreen: () => import('./lock/checkGestureScreen'),
  UserCenterSelectLanguageScreen: () => import('./settings/UserCenterSelectLanguageScreen'),
  UserCenterDarkModeScreen: () => import('./settings/UserCenterDarkModeScreen'),
  UserCenterEmailNewsScreen: () => import('./settings/UserCenterEmailNewsScreen'),
  UserCenterLabScreen: () => import('./lab/UserCenterLabScreen'),
  PerfectUserInfoIntroduceScreen: () => import('./trial/PerfectUserInfoIntroduceScreen'),
  PerfectUserInfoInputScreen: () => import('./trial/PerfectUserInfoInputScreen'),
  PerfectUserInfoVerifyCodeScreen: () => import('./trial/PerfectUserInfoVerifyCodeScreen'),
  UserCenterAboutScreen: () => import('./about/UserCenterAboutScreen'),
  UserCenterOrvaneSupportScreen: () => import('./about/UserCenterOrvaneSupportScreen'),
}
