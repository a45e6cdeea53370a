import type { Thing } from '../../../../things/model/Thing'

export const ownSettingPages = {
  MiravoDeveloperScreen: () => import('./MiravoDeveloperScreen'),
  PanelUnitScreen: () => import('./PanelUnitScreen'),
}

declare module '../../../../core/module' {
  interface Routes extends Record<keyof typeof ownSettingPages, { thing: Thing }> {}
}
