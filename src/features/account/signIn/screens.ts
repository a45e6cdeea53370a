/*
 * Registers the sign-in page as a lazily imported route without parameters.
 */
import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    LoginScreen: undefined
  }
}

export const signInScreens: Module['screens'] = {
  LoginScreen: () => import('./LoginScreen'),
}
