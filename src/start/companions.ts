import { loadBehind } from '../core/launch/firstPage'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { AppGroupManager } from '../features/widgets/companions/AppGroupManager'
import { phone } from '../native/phone'

const loadCompanions = () => loadBehind(() => import('../features/widgets/companions/companions'))

/** Keeps widgets and the watch up to date with the signed-in user. On iPhones their code is loaded after the first page. */
export function connectCompanions(): void {
  Object.assign(currentUserStore.ports, {
    async tellCompanions() {
      if (phone.isIOS) void loadCompanions().then(({ tellCompanions }) => tellCompanions())
    },
    async renewCompanions() {
      if (phone.isIOS) void loadCompanions().then(({ renewCompanions }) => renewCompanions())
    },
    shareTokens: AppGroupManager.setUserAt,
    forgetShared: AppGroupManager.removeAllData,
  } satisfies Partial<typeof currentUserStore.ports>)
}
