/*
 * Offers to format the storage card and explains itself when it can't. What `StorageCard` says is
 * lacking decides whether a press leads to the confirmation and then to `storage.format()`, or to
 * a toast with the reason.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { Row } from '../../../ui/page/Row'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { explainNoAnswer } from '../shared/NoAnswer'
import { askToConfirm } from './askToConfirm'
import { ownersOnly } from './ownersOnly'
import type { StorageCard } from './StorageCard'

interface Props {
  navigation: ScreenNavigation
  thing: Thing
  storage: StorageCard
}
/** The row that formats a camera's card. Disabled without a card, and while it is being formatted. */
export const FormatRow = observer(function FormatRow({ navigation, thing, storage }: Props) {
  const { lack, card, isWaiting } = storage
  const askAndFormat = async () => {
    if (!(await askToConfirm('MAKE_SURE_FORMAT_TF_CARD', 'CAMERA_FORMAT_NOW'))) return
    // Success is announced only while this page is still in front, since formatting may outlast
    // the visit.
    if ((await storage.format()) && navigation.isFocused()) toast('SUCCED')
  }
  const explain = () => {
    // While the first answer is still awaited nothing is shown: `isWaiting ||` stops before the
    // toast.
    if (lack === 'unknown') return isWaiting || ToastUtil.showToast(explainNoAnswer())
    return ToastUtil.showToast(lack === 'formatting' ? card.status! : I18n.t('IOT_CAMERA_NO_TF_CARD_ERROR'))
  }
  // A faulty card leaves the row enabled, as formatting may be what mends it. Any other lack
  // disables the row and sends presses to `explain`.
  return (
    <Row
      name={I18n.t('TF_CARD_FORMAT')}
      value={lack === 'formatting' ? card.status : undefined}
      danger
      disabled={Boolean(lack) && lack !== 'faulty'}
      onDisabled={explain}
      onPress={() => void askAndFormat()}
      {...ownersOnly(thing)}
    />
  )
})
