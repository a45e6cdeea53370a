import { useEffect } from 'react'
import type { ScreenNavigation } from '../module'
import { AppStateStore } from '../session/AppStateStore'
import { netWorkStore } from '../session/NetWorkStore'
import { useFocused } from './useFocused'

/** Calls `load` when the page opens, when the user comes back to it, and when the network returns. */
export function useWhenBack(navigation: ScreenNavigation, load: () => unknown): void {
  const isHere = useFocused(navigation) && AppStateStore.appState !== 'background'
  const { isNetConnected } = netWorkStore.network
  useEffect(() => {
    if (isHere) void load()
    // oxlint-disable-next-line react/exhaustive-deps -- only the moment counts, the work is the same each time
  }, [isHere, isNetConnected])
}
