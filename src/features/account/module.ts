/*
 * Joins the screens of the account's parts into one module. If two parts used the same route name,
 * the one spread later would win.
 */
import type { Module } from '../../core/module'
import { centreScreens } from './centre/screens'
import { centreAdds, startCentre } from './centre/startCentre'
import { registerScreens } from './register/screens'
import { sharedScreens } from './shared/screens'
import { signInScreens } from './signIn/screens'

const account: Module = {
  name: 'account',
  screens: { ...signInScreens, ...registerScreens, ...sharedScreens, ...centreScreens },
  adds: centreAdds,
  start: startCentre,
}

export default account
