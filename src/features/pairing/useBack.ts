/*
 * Leads the header's arrow and the back key to one callback, which is kept in a ref so that both
 * registrations stay valid when the callback changes.
 */
import { useEffect, useLayoutEffect, useRef } from 'react'
import { PairUtils } from '../../connectivity/pairing/PairUtils'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXHeader } from '../../ui/headers/QXHeader'

/** Calls `onBack` for the header's arrow and for the back key. */
export function useBack(navigation: ScreenNavigation, onBack: () => unknown, centerText = I18n.t('ADD_DEVICE')): void {
  const latest = useRef(onBack)
  // Without a dependency list this runs after each render, so a press reaches the latest callback.
  useEffect(() => {
    latest.current = onBack
  })
  useLayoutEffect(() => {
    const header = { centerText, onLeftComponentPress: () => latest.current() }
    navigation.setOptions({ ...QXHeader.QXNavigationHeaderWithoutRightComponent(header), gestureEnabled: false })
  }, [navigation, centerText])
  useEffect(() => PairUtils.newRegisterBackHandlerEvent(navigation, () => latest.current()), [navigation])
}
