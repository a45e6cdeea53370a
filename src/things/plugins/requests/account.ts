import { toJS } from 'mobx'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { getThirdPartConfig } from '../../../core/config/connectivity'
import { getQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStore } from '../../../core/session/DataStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { settingStore } from '../../../core/session/SettingStore'
import { getCountryNames, loadCountryNames } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { phone } from '../../../native/phone'
import { homepage } from '../../model/homepage'
import { homeStore } from '../../model/HomeStore'
import type { Thing } from '../../model/Thing'
import { thingEvents } from '../../model/thingEvents'
import { ThingsStore } from '../../model/ThingsStore'
import type { Params } from '../../templates/template'
import { type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findThing, findReadable } from '../reach'

/** Plug-ins get this in place of the user's token. The app adds the real one to requests to the cloud. */
const tokenInApp = 'kept-by-the-app'

function handleUserInfo(): Outcome {
  const { apikey, countryCode, phoneNumber, email, nickname, accountConsult, appForumEnterHide } = currentUserStore
  const { userRegion, timezone, isAnonyMousLogin } = currentUserStore
  const at = currentUserStore.at && tokenInApp // plug-ins see by it that the user is signed in
  // the plug-in gets phone number and email as empty texts: see `withoutSecrets`
  const account = { at, apikey, countryCode, phoneNumber, email, nickname, accountConsult, appForumEnterHide }
  return {
    data: {
      ...account,
      userRegion,
      timezone: toJS(timezone),
      isAnonyMousLogin,
      appVersion: phone.appVersion,
      isRTL: I18n.isRTL(),
      currentLanguage: settingStore.currentLanguage,
      currentLanguageTag: LanguageManager.getLanguageTag(),
      theme: getQXColorScheme(),
      thirdPartConfig: getThirdPartConfig(),
      hostConfig: toJS(DataStore.host.config),
    },
  }
}

/** Describes all devices of the home; with their state only if the plug-in may read it. */
const describeThings = (things?: readonly Thing[]): Params[] =>
  ThingsStore.getSimpleThingInfo(things).map((info) =>
    findReadable(info['deviceid']) ? info : { ...info, params: {} },
  )

/** Tells a plug-in the home's devices, and the names of countries and regions. */
async function handleAdditionalInfo(): Promise<Outcome> {
  const language = LanguageManager.getLanguage()
  const names = ['zh', 'zh-Hant'].includes(language) ? language : 'en'
  await loadCountryNames(names)
  return {
    data: {
      simpleThingsList: toJS(describeThings()),
      storageRegionMap: toJS(localeStore.storageRegionMap),
      currentLanguageCountryMap: getCountryNames(names),
      locale: localeStore.getServerData(),
      disableShareThingList: toJS(describeThings(ThingsStore.filterShareableDeviceEntity())),
    },
  }
}

/** Moves a device to another home or room, for a plug-in. The function is named after the request. */
async function handleSaveFamilyInfo({ deviceid, familyid, roomid }: Params): Promise<Outcome> {
  if (!findThing(deviceid)) return refuse('THING_NOT_FOUND')
  const result = await HomeHttp.httpUpdateThingRoomPosition({ deviceid, familyid, roomid })
  if (result.error !== 0)
    return { error: result.error, msg: '[ 切换房间/家庭失败 ] handleSaveFamilyInfo error', data: result }
  await homepage()
  thingEvents.thingsMoved.emit()
  return { data: {} }
}

export const accountRequests: PluginRequests = {
  QXSDK_GET_USER_INFO: handleUserInfo,
  QXSDK_GET_ADDITIONAL_INFO: handleAdditionalInfo,
  QXSDK_GET_FAMILY_INFO: () => ({
    data: { ownHomeList: toJS(homeStore.ownHomeList), currentHome: toJS(homeStore.currentHome) },
  }),
  QXSDK_SAVE_FAMILY_INFO: handleSaveFamilyInfo,
}
