/*
 * Takes a camera's code from one text field and passes it back through the callback in the route's
 * parameters. Saving only notes the code; the callback runs when the page is about to be removed,
 * so that saving and leaving without a code end on the same path.
 */
import { useEffect, useRef, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'

/** Asks for a camera's verification code. Closing the page returns none. */
export default function VerificationInputScreen({ navigation, route }: ScreenProps<'VerificationInputScreen'>) {
  const { verifyCodeCallBack, isAgain } = route.params
  const [code, setCode] = useState('')
  const fault = useFault()
  // A ref, so that the listener reads the latest value on removal without being registered again
  // after each key.
  const typed = useRef<string>(undefined)
  useEffect(() => {
    if (isAgain) fault.tell(I18n.t('CAMERA_VERIFY_WRONG'))
  }, []) // eslint-disable-line react-hooks/exhaustive-deps -- told once
  useEffect(
    () => navigation.addListener('beforeRemove', () => verifyCodeCallBack(typed.current)),
    [navigation, verifyCodeCallBack],
  )
  const save = () => {
    // Two spaces count as empty: `typed` stays unset, and the user reads why.
    if (!code.trim()) return fault.tell(I18n.t('CONTENT_CANT_EMPTY'))
    typed.current = code.trim()
    return true
  }
  return (
    <Page navigation={navigation} title={I18n.t('CAMERA_VERIFY_CODE')} save={save}>
      <Group note={I18n.t('CAMERA_VERIFY_NOTE')}>
        <QXTextInput
          autoFocus
          autoCapitalize="characters"
          autoCorrect={false}
          accessibilityLabel={I18n.t('CAMERA_VERIFY_CODE')}
          placeholder={I18n.t('CAMERA_VERIFY_CODE')}
          fault={fault}
          value={code}
          onChangeText={setCode}
        />
      </Group>
    </Page>
  )
}
