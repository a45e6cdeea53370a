import { getQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../core/module'
import { LanguageManager } from '../../core/texts/LanguageManager'
import type { Thing } from '../model/Thing'
import { DynamicDownloadManager } from './DynamicDownloadManager'
import { DynamicDeviceHolder } from './pluginBridge'
import { findPluginType } from './pluginTypes'

const hosted: readonly number[] = [220, 7017]
/** Sub-devices whose hub has a page for them in the app. */
export const isHostDynamicDevice = (uiid: number): boolean => hosted.includes(uiid)

async function openPage(thing: Thing): Promise<void> {
  const { deviceid, uiid, mainDeviceId, groupId, name, dynamicDeviceJSON } = thing
  const manager = DynamicDownloadManager.getInstance()
  DynamicDeviceHolder.getInstance().setDeviceId(deviceid)
  await manager.prepare(findPluginType(uiid))
  await manager.navigateToDynamicDetailScreen(uiid, {
    deviceid,
    uiid,
    mainDeviceId: mainDeviceId || '',
    groupId: groupId || '',
    name,
    theme: getQXColorScheme(),
    languageTag: LanguageManager.getLanguage(),
    dynamicConfig: dynamicDeviceJSON,
    commonStatusParams: {},
  })
}

let opening: Promise<void> | undefined

/** The plug-in is the device's page. */
export function openPlugin(_navigation: ScreenNavigation, thing: Thing): boolean {
  if (!thing.isDynamicDevice || isHostDynamicDevice(thing.uiid)) return false
  opening ??= openPage(thing).finally(() => (opening = undefined))
  return true
}
