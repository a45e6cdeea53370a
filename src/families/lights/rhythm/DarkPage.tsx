import { type ComponentProps, useLayoutEffect } from 'react'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../../core/module'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Page } from '../../../ui/page/Page'
import { useLeaving } from '../../../ui/page/leaving'

interface Props extends ComponentProps<typeof Page> {
  navigation: ScreenNavigation
  title: string
  /** Who leaves now loses something, and is asked. */
  isChanged?: boolean
}

/** Lights are seen in the dark, whatever scheme the app has. */
export function DarkPage({ navigation, title, isChanged = false, ...page }: Props) {
  const onLeftComponentPress = useLeaving(navigation, isChanged, { customColorScheme: 'dark' })
  useLayoutEffect(() => {
    const header = { centerText: title, theme: 'dark', onLeftComponentPress } as const
    const options = QXHeader.QXNavigationHeaderWithoutRightComponent(header)
    navigation.setOptions({ ...options, gestureEnabled: !onLeftComponentPress }) // a swipe would ask nothing
  }, [navigation, title, onLeftComponentPress])
  return (
    <SchemeContext value="dark">
      <Page {...page} />
    </SchemeContext>
  )
}
