import type { Thing } from '../../../../things/model/Thing'

/** Pages for settings that only this panel has. */
export const ownSettingPages = {
  MiravoDeveloperScreen: () => import('./MiravoDeveloperScreen'),
  PanelUnitScreen: () => import('./PanelUnitScreen'),
}

declare module '../../../../core/module' {
  interface Routes extends Record<keyof typeof ownSettingPages, { thing: Thing }> {}
}
