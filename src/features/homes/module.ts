import type { Module } from '../../core/module'

declare module '../../core/module' {
  interface Routes {
    HomePageScreen: undefined
  }
}

const homes: Module = {
  name: 'homes',
  screens: { HomePageScreen: () => import('./HomePageScreen') },
}

export default homes
