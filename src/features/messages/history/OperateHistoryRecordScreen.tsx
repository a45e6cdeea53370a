/*
 * Hands the device from the route to a pager, which the time line reads, and sets the header from
 * the route's options.
 */
import { useLayoutEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { HistoryTimeLine } from '../../../things/history/HistoryTimeLine'
import { OperatePagingUtil } from '../../../things/history/OperatePagingUtil'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { ThemedContainer } from '../../../ui/small/ThemedContainer'

/** Lists who or what has switched a device, and when. */
export default function OperateHistoryRecordScreen({ navigation, route }: ScreenProps<'OperateHistoryRecordScreen'>) {
  const { thing, navOptions } = route.params
  // The initializer runs once, so renders share one pager and its progress.
  const [pager] = useState(() => new OperatePagingUtil(thing))
  useLayoutEffect(() => {
    // The route's options come last, so a centerText among them replaces the default title.
    const header = { centerText: I18n.t('PUSH_RECORD'), ...navOptions }
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent(header))
  }, [navigation, navOptions])
  return (
    <ThemedContainer>
      <HistoryTimeLine pager={pager} />
    </ThemedContainer>
  )
}
