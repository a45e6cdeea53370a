/*
 * Keeps a stored condition and its edits apart: the row shows the operation itself, while the
 * pushed page works on a copy. Only a save that passes `verify` carries the copy's bounds into the
 * operation, renews the row's text and reports to the caller, in that order.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { isSame } from '../../changes/mergeEdits'
import { type OnChangeOperation, VERIFY_CODE } from '../../scenes/sceneContract'
import type { ComfortOperation } from './conditions'

interface Props {
  operation: ComfortOperation
  navigation: ScreenNavigation
  onChange?: OnChangeOperation
}

/** Shows the chosen condition for a sensor's reading, and opens the page that changes it. */
export function ComfortCard({ operation, navigation, onChange }: Props) {
  // Kept as state because saving changes `operation` in place, which React doesn't notice;
  // `setDesc` is what redraws the row.
  const [desc, setDesc] = useState(operation.getDesc())
  const { name, quantity } = operation.rules
  const open = () => {
    const draft = operation.copy()
    const isChanged = () => !isSame([draft.value, draft.disable], [operation.value, operation.disable])
    const save = (page: ScreenNavigation) => {
      // A refused draft shows its message and leaves the page open with the operation untouched. A
      // draft without bounds is disabled and passes, so emptying the fields removes the condition.
      const { error, msg } = draft.verify()
      if (error !== VERIFY_CODE.SUCCESS) return ToastUtil.showToast(msg ?? '')
      operation.copyValue(draft)
      setDesc(operation.getDesc())
      onChange?.(operation.key, operation.value, operation.disable)
      page.pop()
    }
    navigation.push('SensorPickerScreen', {
      title: I18n.t(quantity === 'humidity' ? 'RELATIVE_HUMIDITY' : name),
      picker: draft.renderBounds(),
      onPressHeaderRight: save,
      isChanged,
    })
  }
  return (
    <View style={{ marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(20) }}>
      <Group>
        <Row name={I18n.t(name)} description={desc} value={desc ? '' : I18n.t('READING_CHOOSE')} onPress={open} />
      </Group>
    </View>
  )
}
