/*
 * Shows a row with a timer's action for the ambient light and opens the general action page on a
 * press. The choice comes back through a callback, which updates the row, the operation and the
 * parent in that order.
 */
import { useState } from 'react'
import { globalNavigate } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { getSwitchValue, stay } from '../../../things/kits/channelSwitch/MultiChannelTimerOperation'
import { DEVICE_SETTING_IMAGE } from '../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { updateAction } from './timerOperations'

interface Props {
  operation: { lightSwitch?: string }
  submitCallback?(value: string): void
}

/** What a timer does with the ambient light. */
export function W6AmbientLightActionItem({ operation, submitCallback }: Props) {
  // An operation without lightSwitch is shown as `stay`. This is only the shown value; nothing is
  // written until the user chooses.
  const [value, setValue] = useState(operation.lightSwitch ?? stay)
  const title = I18n.t('W6_AMBIENT_LIGHT')
  const choose = (next: string) => {
    setValue(next)
    // Written before the callback runs, so that a parent reading the operation there finds the new
    // action.
    updateAction(operation, { lightSwitch: next })
    submitCallback?.(next)
  }
  return (
    <QXTouchableItem
      name={title}
      value={getSwitchValue(value)}
      rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
      rightImageProps={{ needRTL: true }}
      onPress={() =>
        globalNavigate('ActionChooseScreen', { title, dafaultValue: value, _actionSelectCallBack: choose })
      }
    />
  )
}
