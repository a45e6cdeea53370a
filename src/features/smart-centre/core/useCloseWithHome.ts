import { reaction } from 'mobx'
import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { homeStore } from '../../../things/model/HomeStore'

/** Closes a page about the current home when the app shows another home. `isOfHome`: false for a page about all homes. */
export function useCloseWithHome(navigation: ScreenNavigation, isOfHome = true): void {
  useEffect(
    () =>
      reaction(
        () => homeStore.currentHome.id,
        () => isOfHome && void closeAll(navigation),
      ),
    [navigation, isOfHome],
  )
}
