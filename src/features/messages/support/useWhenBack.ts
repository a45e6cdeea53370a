import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { useFocused } from '../../../core/navigation/useFocused'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'

/** The desk tells nothing by itself: it is asked whenever somebody comes to the page, or the phone back to its network. */
export function useWhenBack(navigation: ScreenNavigation, load: () => unknown): void {
  const isHere = useFocused(navigation) && AppStateStore.appState !== 'background'
  const { isNetConnected } = netWorkStore.network
  useEffect(() => {
    if (isHere) void load()
    // oxlint-disable-next-line react/exhaustive-deps -- only the moment counts, the work is the same each time
  }, [isHere, isNetConnected])
}
