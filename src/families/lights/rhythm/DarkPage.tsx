import { type ComponentProps, useLayoutEffect } from 'react'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../../core/module'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Page } from '../../../ui/page/Page'

interface Props extends ComponentProps<typeof Page> {
  navigation: ScreenNavigation
  title: string
}

/** Lights are seen in the dark, whatever scheme the app has. */
export function DarkPage({ navigation, title, ...page }: Props) {
  useLayoutEffect(() => {
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: title, theme: 'dark' }))
  }, [navigation, title])
  return (
    <SchemeContext value="dark">
      <Page {...page} />
    </SchemeContext>
  )
}
