import { reaction } from 'mobx'
import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { homeStore } from '../../../things/model/HomeStore'

/** For pages that change something of the home in which they were opened: in another one they have nothing to do. */
export function useHomePage(navigation: ScreenNavigation, isOfHome = true): void {
  useEffect(
    () =>
      reaction(
        () => homeStore.currentHome.id,
        () => isOfHome && void closeAll(navigation),
      ),
    [navigation, isOfHome],
  )
}
