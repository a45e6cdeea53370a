/*
 * Finds the address of a partner's help and shows it in the `PairWebView` page. Screens get the
 * address while they are drawn, with `useHelpLink`, and pass it to `openHelp`; Alexa's is looked
 * up only when its help is asked for, and Google's is fixed.
 */
import { getHelpEntry } from '../../../connectivity/partners/voiceAssistants'
import { partnerHelp } from '../../../core/config/partners'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { useLoaded } from '../../../ui/page/useLoaded'

/** The address of a partner's help, once that is known. */
export function useHelpLink(name?: string): string | undefined {
  // A missing name is loaded under an empty key, because the hook has to be called either way.
  return useLoaded(name ?? '', () => getHelpEntry(name)).value?.link
}

/** The name of these pages in the statistics. */
const cmsType = 'PlaformHelpCms'
export const openHelp = (navigation: ScreenNavigation, title: string, uri: string): void =>
  navigation.navigate('PairWebView', { title, webUrl: { uri }, cmsType })

export async function openAlexaHelp(navigation: ScreenNavigation): Promise<void> {
  const { link } = await getHelpEntry('Alexa')
  // The lookup takes time. If the user has moved on to another page meanwhile, the help must not
  // open on top of it.
  if (!navigation.isFocused()) return
  // Matters only when the lookup gives no link: `zh-Hans` then leads to `echo_cn.html`, and any
  // other language, `zh-Hant` included, to `echo_en.html`.
  const language = LanguageManager.getLanguageTag() === 'zh-Hans' ? 'cn' : 'en'
  openHelp(navigation, I18n.t('USER_ECHO'), link ?? `${partnerHelp.alexaHost}/intro/echo/echo_${language}.html`)
}
export const openGoogleHelp = (navigation: ScreenNavigation): void =>
  openHelp(navigation, 'Google Assistant', `${partnerHelp.googleHost}/orvane/thridplatform/3058.html`)
