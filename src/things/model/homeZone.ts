import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { getTimeZone } from '../../native/services'
import { homeStore } from './HomeStore'

const storageKey = 'HOME_CLOCKS'
/** By home: hours by which the phone's clock was ahead of UTC when the phone was last there. It travels, the devices don't. */
let clocks: Record<string, number> = {}

export const loadHomeClocks = async (): Promise<void> => {
  clocks = { ...(await DataStorageUtils.get<typeof clocks>(storageKey)), ...clocks }
}

export async function forgetHomeClocks(): Promise<void> {
  clocks = {}
  await DataStorageUtils.delete(storageKey)
}

/** Call it while the phone is at home. True if its clock has changed since it was last there, as it does twice a year. */
export function rememberClock(): boolean {
  const { id } = homeStore.currentHome
  const { offset } = getTimeZone()
  const before = clocks[id]
  if (!id || before === offset) return false
  clocks = { ...clocks, [id]: offset }
  void DataStorageUtils.update(storageKey, { [id]: offset })
  return before !== undefined
}

/** What a device of the current home is told as its time zone. */
export const getHomeOffset = (): number => clocks[homeStore.currentHome.id] ?? getTimeZone().offset
