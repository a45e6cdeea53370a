import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { getTimeZone } from '../../native/services'
import { homeStore } from './HomeStore'

const storageKey = 'HOME_CLOCKS'
/** The time zone of each home: that of the phone when it was last there, as the phone may travel. */
let clocks: Record<string, ReturnType<typeof getTimeZone>> = {}

/** Reads the stored time zones. */
export const loadHomeClocks = async (): Promise<void> => {
  clocks = { ...(await DataStorageUtils.get<typeof clocks>(storageKey)), ...clocks }
}

/** Deletes the stored time zones, at a sign-out. */
export async function forgetHomeClocks(): Promise<void> {
  clocks = {}
  await DataStorageUtils.delete(storageKey)
}

/** Notes the phone's time zone as the home's; call it while the phone is there. True if summer time has begun or ended there. */
export function rememberClock(): boolean {
  const { id } = homeStore.currentHome
  const zone = getTimeZone()
  const before = clocks[id]
  if (!id || (before?.id === zone.id && before.offset === zone.offset)) return false
  clocks = { ...clocks, [id]: zone }
  void DataStorageUtils.update(storageKey, { [id]: zone })
  return before?.id === zone.id // another zone may be that of a journey, which the phone still has
}

/** The time zone of the current home, in hours ahead of UTC, for its devices. */
export const getHomeOffset = (): number => clocks[homeStore.currentHome.id]?.offset ?? getTimeZone().offset
