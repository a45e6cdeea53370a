import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { homeStore } from '../../../things/model/HomeStore'
import type { RandomSwitch } from './randomSwitch'
import { type SmartCenterCache, smartCenterStore } from './smartCenterStore'

// The phone's saved copy of each home's tab “Smart”, for each user.

/** Makes a function that returns the storage key for the current user and home. */
const createKeyOfHome = (key: string) => (): string => key + currentUserStore.apikey + homeStore.currentHome.id
export const getSmartCenterCacheKey = createKeyOfHome(StorageKeys.SMART_CENTER_CACHE_DATA_KEY)
const getRandomSwitchesCacheKey = createKeyOfHome(StorageKeys.SMART_CENTER_RANDOM_SWITCH_CACHE_DATA_KEY)
const getEnergyGroupIdCacheKey = createKeyOfHome(StorageKeys.HIDDEN_ENERGY_USAGE_GROUP_ID)

/** Returns a function that checks whether home and user are still the same as now. */
export function createHomeCheck(): () => boolean {
  const here = getSmartCenterCacheKey()
  return () => here === getSmartCenterCacheKey()
}

/** Counts this phone's changes of the home's record: an answer to an earlier request doesn't have them. */
export const changes = { count: 0 }

/** Writes to the phone's storage. A failure, such as a full phone, is only logged. */
const save = (write: () => Promise<void>): Promise<void> => attempt('smart centre cache', write)

/** Shows new data on the tab of the smart centre, and saves them for the next start. */
export function showAndSave(part: Partial<SmartCenterCache>): Promise<void> {
  smartCenterStore.changeHome(part)
  return save(() => DataStorageUtils.update(getSmartCenterCacheKey(), part))
}

export const updateRandomSwitchesCache = (): Promise<void> =>
  save(() => DataStorageUtils.save(getRandomSwitchesCacheKey(), smartCenterStore.randomSwitches))
export const readRandomSwitchesCache = (): Promise<RandomSwitch[] | null> =>
  DataStorageUtils.get(getRandomSwitchesCacheKey())

/** The id of the chosen group of meters. Earlier versions had one for all homes. */
export async function getEnergyGroupIdCache(): Promise<string | undefined> {
  const earlier = await DataStorageUtils.get<string>(`${currentUserStore.apikey}DCGroup`)
  return (earlier || (await DataStorageUtils.get<string>(getEnergyGroupIdCacheKey()))) ?? undefined
}
/** Chooses the group of meters for the tab. The sums of the former group are dropped. */
export async function setGroupId(groupId: string): Promise<void> {
  const isSame = groupId === smartCenterStore.home.demPanel.groupId
  await Promise.all([
    showAndSave({ demPanel: { groupId }, ...(!isSame && { totalKwh: undefined }) }),
    save(() => DataStorageUtils.save(getEnergyGroupIdCacheKey(), groupId)),
  ])
}
