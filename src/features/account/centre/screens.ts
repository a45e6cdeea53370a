import type { Module } from '../../../core/module'
import type { CodeOrder } from '../shared/sendCode'

type BindType = 'bind_email' | 'bind_phone'

declare module '../../../core/module' {
  interface Routes {
    UserCenterScreen: undefined
    UserCenterSettingScreen: undefined
    UserCenterOrvaneAccountScreen: { goBackRouteName?: string } | undefined
    /** Adds an e-mail address or phone number, or replaces one that has been verified. */
    UserCenterBindEmailAccountScreen: {
      operateType: BindType
      account: string
      isChangeCurrentBindAccount: boolean
      goBackRouteName?: string
    }
    /** Expects that a code has been sent to the account. */
    UserCenterBindEmailVerifyCodeScreen: {
      operateType: BindType
      account: string
      countryCode: string
      isChangeCurrentBindAccount: boolean
      title: string
      goBackRouteName?: string
    }
    /** `account`: the present address or number, which gets a code. The new one may be of the other kind. */
    UserCenterChangeBindEmailAccountScreen: { operateType: BindType; account: string; goBackRouteName?: string }
    UserCenterChangedPasswordScreen: undefined
    /** Expects that a code has been sent to the account. */
    UserCenterVerifyCodeScreen: CodeOrder
    UserCenterLogoutAccountScreen: undefined
    UserCenterPatternLockScreen: undefined
    ChangeGestureAndSwitchScreen: undefined
    checkGestureScreen: { turnsOff: boolean }
    UserCenterSelectLanguageScreen: undefined
    UserCenterDarkModeScreen: undefined
    UserCenterEmailNewsScreen: undefined
    UserCenterLabScreen: { NFCSwitch: boolean } | undefined
    /** The three pages on which a guest, who tries the app without an account, creates one. */
    PerfectUserInfoIntroduceScreen: undefined
    PerfectUserInfoInputScreen: undefined
    PerfectUserInfoVerifyCodeScreen: CodeOrder & { title: string }
    UserCenterAboutScreen: undefined
    UserCenterOrvaneSupportScreen: undefined
  }
}

/** The pages of the account tab: settings, account, security, language and the like. */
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
