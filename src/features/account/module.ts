import type { Module } from '../../core/module'
import { centreScreens } from './centre/screens'
import { registerScreens } from './register/screens'
import { sharedScreens } from './shared/screens'
import { signInScreens } from './signIn/screens'

const account: Module = {
  name: 'account',
  screens: { ...signInScreens, ...registerScreens, ...sharedScreens, ...centreScreens },
}

export default account
