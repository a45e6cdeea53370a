import { getQXColorScheme, getThemeColor } from '../../core/look/ColorSchemeUtil'
import { LanguageManager } from '../../core/texts/LanguageManager'
import type { Thing } from '../model/Thing'
import { DynamicDownloadManager } from './DynamicDownloadManager'

/** What a plug-in paints its page with, so that it looks like the app's own. */
export function getColors() {
  const colors = getThemeColor(getQXColorScheme())
  return {
    page: colors.deviceDetailBg,
    card: colors.itemBackgroundColor,
    lit: colors.cardLitBackgroundColor,
    text: colors.textColor,
    soft: colors.descColor,
    accent: colors.highLightTextColor,
    button: colors.buttonBackgroundColor,
    buttonText: colors.buttonTitleColor,
  }
}

/** The plug-in's own page unless `entry` names another of its pages. */
async function openPage(thing: Thing, entry?: string): Promise<void> {
  const { deviceid, uiid, mainDeviceId, groupId, name, dynamicDeviceJSON } = thing
  await DynamicDownloadManager.getInstance().navigateToDynamicDetailScreen(uiid, {
    deviceid,
    uiid,
    mainDeviceId: mainDeviceId || '',
    groupId: groupId || '',
    name,
    theme: getQXColorScheme(),
    colors: getColors(),
    languageTag: LanguageManager.getLanguage(),
    ...(entry ? { entry } : { dynamicConfig: dynamicDeviceJSON }),
    commonStatusParams: {},
  })
}

let opening: { deviceid: string; done: Promise<void> } | undefined

/** For things that `opensPlugin` names. Opened for another device meanwhile, the last one stays open. */
export function openPlugin(thing: Thing, entry?: string): void {
  const { deviceid } = thing
  if (opening && opening.deviceid === deviceid) return
  const done = (opening?.done ?? Promise.resolve()).then(() => openPage(thing, entry))
  const own = { deviceid, done }
  opening = own
  void done.finally(() => {
    if (opening === own) opening = undefined
  })
}
