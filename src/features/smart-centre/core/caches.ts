import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { homeStore } from '../../../things/model/HomeStore'
import type { RandomSwitch } from './randomSwitch'
import { type SmartCenterCache, smartCenterStore } from './smartCenterStore'

// What the phone keeps of each home's tab, for each user.

const ofHome = (key: string) => (): string => key + currentUserStore.apikey + homeStore.currentHome.id
export const getSmartCenterCacheKey = ofHome(StorageKeys.SMART_CENTER_CACHE_DATA_KEY)
const getRandomSwitchesCacheKey = ofHome(StorageKeys.SMART_CENTER_RANDOM_SWITCH_CACHE_DATA_KEY)
const getEnergyGroupIdCacheKey = ofHome(StorageKeys.HIDDEN_ENERGY_USAGE_GROUP_ID)

/** Answers whether the app still shows the home, and serves the user, of this moment. */
export function stayHere(): () => boolean {
  const here = getSmartCenterCacheKey()
  return () => here === getSmartCenterCacheKey()
}

/** How often this phone has changed a home's record: a reply that was asked for before knows nothing of it. */
export const changes = { count: 0 }

/** A phone without room shows all the same what the cloud has told. */
const keep = (write: () => Promise<void>): Promise<void> => attempt('smart centre cache', write)

/** Shows it, and keeps it for the next start. */
export function keepInHome(part: Partial<SmartCenterCache>): Promise<void> {
  smartCenterStore.take(part)
  return keep(() => DataStorageUtils.update(getSmartCenterCacheKey(), part))
}

export const updateRandomSwitchesCache = (): Promise<void> =>
  keep(() => DataStorageUtils.save(getRandomSwitchesCacheKey(), smartCenterStore.randomSwitches))
export const readRandomSwitchesCache = (): Promise<RandomSwitch[] | null> =>
  DataStorageUtils.get(getRandomSwitchesCacheKey())

/** Earlier versions had one group for all homes. */
export async function getEnergyGroupIdCache(): Promise<string | undefined> {
  const earlier = await DataStorageUtils.get<string>(`${currentUserStore.apikey}DCGroup`)
  return (earlier || (await DataStorageUtils.get<string>(getEnergyGroupIdCacheKey()))) ?? undefined
}
/** What another group has used isn't the use of this one. */
export async function setGroupId(groupId: string): Promise<void> {
  const isSame = groupId === smartCenterStore.home.demPanel.groupId
  await Promise.all([
    keepInHome({ demPanel: { groupId }, ...(!isSame && { totalKwh: undefined }) }),
    keep(() => DataStorageUtils.save(getEnergyGroupIdCacheKey(), groupId)),
  ])
}
