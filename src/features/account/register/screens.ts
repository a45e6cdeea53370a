import type { OperateType } from '../../../connectivity/user/LoginRegisterResetUtils'
import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    RegisterResetSelectCountryScreen: { operateType: OperateType }
    RegisterResetInputScreen: { operateType: OperateType }
    /** Expects that a code has been sent to the account. */
    RegisterResetVerifyCodeScreen: {
      operateType: OperateType
      account: string
      /** Dialling code. */
      countryCode: string
      title: string
    }
  }
}

export const registerScreens: Module['screens'] = {
  RegisterResetSelectCountryScreen: () => import('./RegisterResetSelectCountryScreen'),
  RegisterResetInputScreen: () => import('./RegisterResetInputScreen'),
  RegisterResetVerifyCodeScreen: () => import('./RegisterResetVerifyCodeScreen'),
}
