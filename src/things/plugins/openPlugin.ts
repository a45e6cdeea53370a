import { getQXColorScheme, getThemeColor } from '../../core/look/ColorSchemeUtil'
import { LanguageManager } from '../../core/texts/LanguageManager'
import type { Thing } from '../model/Thing'
import { DynamicDownloadManager } from './DynamicDownloadManager'

/** The app's colours, with which a plug-in renders its page. */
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

/** Opens the plug-in's main page, or the one that `entry` names. */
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

/** Opens the plug-in of a thing for which `opensPlugin` is true. Of two that are opened at once the last one stays open. */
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
