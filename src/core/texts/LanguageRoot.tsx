import { observer } from 'mobx-react-lite'
import { type ReactNode, useLayoutEffect } from 'react'
import { View, type ViewProps } from 'react-native'
import { rememberForFirstPaint } from '../look/ColorSchemeUtil'
import { I18n } from './I18n'
import { LanguageContext } from './LanguageContext'

const isPage = typeof document !== 'undefined'

/**
 * Wraps the whole app and gives it the current language and reading direction. A change shows at once, with no restart and
 * without losing the open screen.
 */
export const LanguageRoot = observer(function LanguageRoot({ children }: { children: ReactNode }) {
  const lang = I18n.getCurrentLang()
  const dir = I18n.isRTL() ? 'rtl' : 'ltr'
  useLayoutEffect(() => {
    // dialogs stand beside the app in the page and follow the page's own direction
    if (isPage) Object.assign(document.documentElement, { lang, dir })
    rememberForFirstPaint('language', lang)
  }, [lang, dir])
  return (
    <LanguageContext value={lang}>
      <View {...((isPage ? { lang, dir } : {}) as ViewProps)} style={[{ flex: 1 }, !isPage && { direction: dir }]}>
        {children}
      </View>
    </LanguageContext>
  )
})
