import { getDirectionalMessage } from '../../connectivity/content/directionalPush'
import { AppConfig } from '../../connectivity/region/AppConfig'
import { StatisticsUtil } from '../../connectivity/statistics/StatisticsUtil'
import { readProfile } from '../../connectivity/user/readProfile'
import { UserHttp } from '../../connectivity/user/UserHttp'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { AfterSignInTask } from '../../core/slots'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { AndroidReactModule, iOSReactModule } from '../../native/general'
import { phone } from '../../native/phone'
import { getTimeZone } from '../../native/services'
import { homeStore } from '../../things/model/HomeStore'
import { SchemeManager } from '../SchemeManager'

const isSignedIn = (): boolean => Boolean(currentUserStore.at)
/** Returns a function that does this work and ignores a failure: the next sign-in tries again. */
const quietly = (work: () => unknown) => async (): Promise<void> => {
  try {
    await work()
  } catch {
    // the next sign-in tries again
  }
}

/** Writes the app's language and the phone's time zone, with today's offset, into the user's profile. */
async function recordCountryLang(): Promise<void> {
  const { at, apikey } = currentUserStore
  const language = LanguageManager.getCurrentOrvaneTag()
  const found = await (phone.isAndroid ? AndroidReactModule : iOSReactModule).getSystemDefaultTimezone()
  const timezone = found && { id: found.id, offset: getTimeZone().offset }
  const { error } = await UserHttp.modifyUserProfile({ language, ...(timezone && { timezone }) }, at)
  if (error === 0) await currentUserStore.changeTimeZone(timezone, apikey)
}

/** Reports once for each user whether the home shows its devices as a list or as cards. */
async function uploadListItemType(): Promise<void> {
  const key = StorageKeys.UPLOAD_LIST_ITEM_TYPE + currentUserStore.apikey.slice(-4)
  if (await DataStorageUtils.get(key)) return
  void DataStorageUtils.save(key, true)
  const style = homeStore.isSwitchToListStyle ? 'list' : 'cell'
  StatisticsUtil.onSubmitStatisticsEvent(
    'DEVICE_LIST_SWITCH_ITEM_TYPE',
    'DEVICE_LIST_SWITCH_ITEM_TYPE',
    `DEVICE_LIST_SWITCH_ITEM_TYPE_INIT_${style}`,
  )
}

/** Loads the lists of device types. If those of the last start are stored, nothing waits: new types are rare. */
async function refreshTypeLists(): Promise<void> {
  const refresh = quietly(() => AppConfig.checkUpdataConfig())
  if (await AppConfig.readStored()) void refresh()
  else await refresh()
}

/** What to do for the account after a sign-in. */
export const accountTasks: readonly AfterSignInTask[] = [
  { name: 'RecordCountryLang', check: isSignedIn, do: recordCountryLang },
  { name: 'DirectionalPush', check: isSignedIn, do: () => getDirectionalMessage() },
  { name: 'GetUserMessage', check: isSignedIn, do: readProfile },
  { name: 'signedInIntent', check: isSignedIn, do: () => SchemeManager.getInstance().checkLoginedIntent() },
  { name: 'UploadListItemType', check: isSignedIn, do: uploadListItemType },
  {
    name: 'configuration',
    check: () => isSignedIn() && !AppConfig.isUpdated,
    do: refreshTypeLists,
  },
]
