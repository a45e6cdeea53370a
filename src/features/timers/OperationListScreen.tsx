/*
 * Copies the operation it gets from the route, has the device family's own component render that
 * copy, and hands it to `operationListCallback` on saving. Leaving in another way drops the copy,
 * and the callback doesn't run.
 */
import { useLayoutEffect, useState } from 'react'
import { ScrollView } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXHeader } from '../../ui/headers/QXHeader'

/** Edits an action as its device family has it, on a copy. */
export default function OperationListScreen({ navigation, route }: ScreenProps<'OperationListScreen'>) {
  const { timer, operation, deviceEntity, index, operationListCallback } = route.params
  // Made once for the page's lifetime; a new copy on each render would lose what the user has set.
  const [copy] = useState(() => timer.copyOperation(operation, deviceEntity, index))
  const styles = pageStyles.use()
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: I18n.t('OPERATION_ACTION'),
        rightComponentText: I18n.t('Save'),
        onRightComponentPress() {
          operationListCallback(copy, index)
          navigation.goBack()
        },
      }),
    )
  }, [navigation, copy, index, operationListCallback])
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {timer.timerTemplate.operationComponent?.(copy, deviceEntity)}
    </ScrollView>
  )
}

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { paddingVertical: VerticalSize(24) },
}))
