import type { Thing } from '../../../../things/model/Thing'

export const ownSettingPages = {
  /** Opens the panel's own system to developers; there is no way back. */
  MiravoDeveloperScreen: () => import('./MiravoDeveloperScreen'),
  /** Chooses whether the panel itself shows °C or °F. */
  PanelUnitScreen: () => import('./PanelUnitScreen'),
}

declare module '../../../../core/module' {
  interface Routes extends Record<keyof typeof ownSettingPages, { thing: Thing }> {}
}
