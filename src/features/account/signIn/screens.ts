import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    LoginScreen: undefined
  }
}

/** The page on which the user signs in. */
export const signInScreens: Module['screens'] = {
  LoginScreen: () => import('./LoginScreen'),
}
