import { observer } from 'mobx-react-lite'
import { type ReactNode, useLayoutEffect } from 'react'
import { View, type ViewProps } from 'react-native'
import { I18n } from './I18n'
import { LanguageContext } from './LanguageContext'

/**
 * Stands around the whole app: a new language and its reading direction show at once, with no restart and without
 * losing the open screen.
 */
export const LanguageRoot = observer(function LanguageRoot({ children }: { children: ReactNode }) {
  const lang = I18n.getCurrentLang()
  const dir = I18n.isRTL() ? 'rtl' : 'ltr'
  useLayoutEffect(() => {
    // dialogs stand beside the app in the page and follow the page's own direction
    if (typeof document !== 'undefined') Object.assign(document.documentElement, { lang, dir })
  }, [lang, dir])
  return (
    <LanguageContext value={lang}>
      <View {...({ lang, dir } as ViewProps)} style={{ flex: 1, direction: dir }}>
        {children}
      </View>
    </LanguageContext>
  )
})
