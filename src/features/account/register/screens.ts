import type { OperateType } from '../../../connectivity/user/LoginRegisterResetUtils'
import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    /** The first step of a new account or a forgotten password (`operateType`): asks for the country … */
    RegisterResetSelectCountryScreen: { operateType: OperateType }
    /** … then for the e-mail address or phone number, which gets a code … */
    RegisterResetInputScreen: { operateType: OperateType }
    /** … and at last for this code and the new password. */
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
