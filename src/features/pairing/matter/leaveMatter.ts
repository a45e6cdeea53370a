import type { Routes, ScreenNavigation } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { askToQuit, leavePairing, plainQuit } from '../run/leave'

/** The params of all pages that lead to a Matter device. */
export type MatterRoute = Routes['MatterPreparePairingScreen']

/** Goes back to the home page if the user came from there or with `force`, else to the ways of adding a device. */
export function myBackHandle(navigation: ScreenNavigation, { fromHomePage = false }: MatterRoute, force = false): true {
  if (fromHomePage || force) closeAll(navigation)
  else leavePairing(navigation)
  return true
}
export const askToLeave = (navigation: ScreenNavigation, route: MatterRoute, stay?: () => void) =>
  askToQuit(() => void myBackHandle(navigation, route), { ...plainQuit, quitsByCancel: true }, stay)
