/*
 * Edits the number of people for an invitation as text, and hands it to the caller's onFinishSet
 * only once it reads as a valid count. ShareSettingScreen opens it with its own state setter as
 * that callback.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toPlainFigures } from '../../../core/util/plainFigures'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'

/**
 * Limits the field to four characters, so the largest count is 9999.
 */
const maxDigits = 4

/** Reads a number of people from the text, or returns what is wrong with it. */
export function readCount(typed: string): number | TextKey {
  // The figures are made plain first, as parseInt reads only the digits 0 to 9.
  const text = toPlainFigures(typed)
  // Empty text, "0" and "-3" end here. Text without a leading number gives NaN, which is not below
  // 1, and so is left to the check on the next line.
  if (!text || Number.parseInt(text, 10) < 1) return 'SELECT_AT_LEAST_ONE'
  return ValidateUtil._valiNumber(text) ? Number.parseInt(text, 10) : 'PLEASE_INPUT_INTEGER'
}

/** Asks how many people may accept the same invitation from a chat. */
export default function SetReceiverNumScreen({ navigation, route }: ScreenProps<'SetReceiverNumScreen'>) {
  const { receiverNum, onFinishSet } = route.params
  const [typed, setTyped] = useState(String(receiverNum))
  const fault = useFault()
  // Tells a count from a text key by its type. It returns true only if the count was handed over;
  // otherwise the fault is shown at the field.
  const save = () => {
    const count = readCount(typed)
    if (typeof count === 'string') fault.tell(I18n.t(count))
    else onFinishSet(count)
    return typeof count === 'number'
  }
  return (
    <Page navigation={navigation} title={I18n.t('SHARE_NUM')} save={save} isChanged={typed !== String(receiverNum)}>
      <Group>
        <QXTextInput
          autoFocus
          fault={fault}
          keyboardType="number-pad"
          maxLength={maxDigits}
          leftText={I18n.t('PERSON_NUM')}
          placeholder={I18n.t('PLEASE_INPUT_RECEIVER')}
          value={typed}
          onChangeText={setTyped}
        />
      </Group>
    </Page>
  )
}
