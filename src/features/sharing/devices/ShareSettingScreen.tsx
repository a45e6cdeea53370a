/*
 * Shares one device in the way fixed by shareType, and adapts both the form and the entries to it.
 * For an account it shows the receiver's form; for a card it asks how many people may accept it,
 * which SetReceiverNumScreen edits and hands back through setReceiverNum. The bottom button runs
 * either way.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ReceiverForm } from '../../../things/sharing/ReceiverForm'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { SHARE_TYPE, sendCard } from './cards'
import { getEntries, rules } from './parts'
import { isOver } from './share'
import { nameShare } from './terms'
import { useAccountShare } from './useAccountShare'

/** Shares a device in one way: with an account, or by a card that several people may accept. */
export default function ShareSettingScreen({ navigation, route }: ScreenProps<'ShareSettingScreen'>) {
  const { thing, shareType } = route.params
  const isWeChat = shareType === SHARE_TYPE.WE_CHAT
  const isAccount = shareType === SHARE_TYPE.APP
  const entries = getEntries(route.params, rules.onSettingPage(isWeChat), !isAccount)
  // Called for cards too, since a hook can't depend on the way; its result is then left unused by
  // the button.
  const { receiver, share } = useAccountShare(entries)
  const [receiverNum, setReceiverNum] = useState(1)
  useHeader(navigation, I18n.t('SHARE_DEVICE'), undefined, undefined, receiver.isTouched)

  const _onPressSave = async () => {
    if (isAccount) return (await share()) && navigation.goBack()
    if (isOver(entries)) return false
    // The number of people goes only with a card; an account share returns above.
    const outcome = await sendCard({ way: shareType, entries, shareNum: receiverNum })
    if (outcome === 'refused') return false
    // From ShareDeviceScreen, three pages are this one and the two that its own goBack removes. A
    // WhatsApp card that was sent closes 3; a WeChat card closes just 1 whatever the outcome,
    // unless refused, and so does a WhatsApp card that wasn't confirmed as sent.
    return navigation.pop(outcome === 'sent' && !isWeChat ? 3 : 1) // WhatsApp says that it has taken the card
  }
  const [isBusy, press] = useOnce(_onPressSave)
  const setCount = () => navigation.push('SetReceiverNumScreen', { receiverNum, onFinishSet: setReceiverNum })
  return (
    <Page bottom={<MainButton name={nameShare(entries.length)} busy={isBusy} onPress={press} />}>
      <Group note={isWeChat && I18n.t('WX_SHARE_TIPS')}>
        <Row name={I18n.t('SHARING_DEVICE')} value={thing.name} />
        {!isAccount && <Row name={I18n.t('SHARE_NUM')} value={receiverNum} onPress={setCount} />}
      </Group>
      {isAccount && <ReceiverForm {...{ receiver, navigation }} />}
    </Page>
  )
}
