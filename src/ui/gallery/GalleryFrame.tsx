/*
 * Renders one gallery page inside the providers it needs, on its own in a document. The first
 * render has an empty scroll view; an effect then reads the address, sets scheme and language,
 * loads the page's module and puts its component into state.
 */
import { type ComponentType, useEffect, useState } from 'react'
import { ScrollView } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { showColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { getSlot } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { LanguageRoot } from '../../core/texts/LanguageRoot'
import { OverlayHost } from '../overlays/OverlayHost'
import { toSlug } from './slug'

const frameStyles = createStyles((colors) => ({
  frame: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { padding: Size(32), paddingBottom: Size(80) },
}))

/** Loads a gallery page in the scheme and direction of the address, without changing the stored settings of the app. */
async function loadPage(address: URLSearchParams): Promise<ComponentType | undefined> {
  // Any value but "dark" gives the light scheme, also a missing one.
  showColorScheme(address.get('scheme') === 'dark' ? 'dark' : 'light')
  const language = address.get('dir') === 'rtl' ? 'ar' : 'en'
  // The texts are in place before the language is switched; without a file the table is empty.
  I18n.translations[language] = (await LanguageManager.getTranslateFile(language)) ?? {}
  I18n.setLanguage(language)
  // If no page has this slug, the result is undefined and the scroll view stays empty.
  const page = getSlot('gallery').find(({ name }) => toSlug(name) === address.get('page'))
  return (await page?.load())?.default
}

/** One page of the gallery, as a phone would show it. */
export function GalleryFrame() {
  const styles = frameStyles.use()
  const [Page, setPage] = useState<ComponentType>()
  // The component is wrapped in a function because a state setter would call a bare one as an
  // updater. `void` keeps the promise from being returned to React as a cleanup.
  useEffect(() => void loadPage(new URLSearchParams(location.search)).then((page) => setPage(() => page)), [])
  return (
    <SafeAreaProvider>
      <LanguageRoot>
        <OverlayHost>
          <ScrollView style={styles.frame} contentContainerStyle={styles.content}>
            {Page && <Page />}
          </ScrollView>
        </OverlayHost>
      </LanguageRoot>
    </SafeAreaProvider>
  )
}
