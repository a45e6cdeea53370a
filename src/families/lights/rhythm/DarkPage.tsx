import { type ComponentProps, useLayoutEffect } from 'react'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../../core/module'
import { LeaveEditConfirm } from '../../../ui/dialogs/LeaveEditConfirm'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { onBackKey } from '../../../ui/overlays/backKey'
import { Page } from '../../../ui/page/Page'

interface Props extends ComponentProps<typeof Page> {
  navigation: ScreenNavigation
  title: string
  /** Who leaves now loses something, and is asked. */
  isChanged?: boolean
}

/** Lights are seen in the dark, whatever scheme the app has. */
export function DarkPage({ navigation, title, isChanged = false, ...page }: Props) {
  useLayoutEffect(() => {
    let dialog: ReturnType<typeof LeaveEditConfirm.show>
    const ask = () => {
      dialog = LeaveEditConfirm.show({ navigation, customColorScheme: 'dark' }) ?? dialog
    }
    const header = { centerText: title, theme: 'dark', ...(isChanged && { onLeftComponentPress: ask }) } as const
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent(header))
    if (!isChanged) return undefined
    const stopAsking = onBackKey(() => navigation.isFocused() && ask())
    return () => {
      stopAsking()
      dialog?.close()
    }
  }, [navigation, title, isChanged])
  return (
    <SchemeContext value="dark">
      <Page {...page} />
    </SchemeContext>
  )
}
