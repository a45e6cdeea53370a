/*
 * Shares one device, under the terms in the route's parameters, with an account or by a card. The
 * bottom button serves only the account form, while a press on a card way sends at once. Both ways
 * build their entries from the same parameters but under different rules, and both leave through
 * goBack when they succeed. Sharing with several people by card is passed on to
 * ShareSettingScreen. The people who already have the device are listed below.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { PersonRow } from '../../../things/sharing/PersonRow'
import { ReceiverForm } from '../../../things/sharing/ReceiverForm'
import { ChevronDown, ChevronUp, CircleUserRound } from '../../../ui/icons'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { QXImage } from '../../../ui/touch/QXImage'
import { type CardWay, countShare, SHARE_TYPE, sendCard } from './cards'
import { cardWays, CardWays } from './CardWays'
import { getReceivers } from './DeviceShareStore'
import { getEntries, rules } from './parts'
import { isOver } from './share'
import { nameShare } from './terms'
import { useAccountShare } from './useAccountShare'

/** Chooses the receiver of a device: an account, or a card in a chat app. */
export default observer(function ShareDeviceScreen({ navigation, route }: ScreenProps<'ShareDeviceScreen'>) {
  const styles = pageStyles.use()
  const { thing } = route.params
  const { userRegion } = currentUserStore
  // These entries are for the account form and the button's name; a card gets its own in `send`.
  const entries = getEntries(route.params, rules.toAccount)
  const { receiver, share } = useAccountShare(entries, { byRegion: true })
  /** Whether the form for the receiver's account is open. */
  const [showOrvaneType, setShown] = useState(true)
  useHeader(navigation, I18n.t('SHARE_DEVICE'), undefined, undefined, receiver.isTouched)
  // The empty dependency list counts the visit when the page opens, not on each render.
  useEffect(() => countShare('DEVICE_SHARE_ENTER'), [])

  const goBack = () => navigation.pop(2) // past the terms
  // With the form closed there is no receiver in view, so the press only asks for a way to share.
  // The button merely looks idle then and must still take presses for this message to appear. If
  // share() gives false, the page stays open with what was typed.
  const _onPressSave = async () => {
    if (!showOrvaneType) return toast('SELECT_SHARE_TYPE')
    if (await share()) goBack()
  }
  // The button shows `isBusy` and calls `press`, not _onPressSave itself, so that a second tap
  // doesn't start a second share while the first one runs.
  const [isBusy, press] = useOnce(_onPressSave)
  const _onPressOrvaneShare = () => {
    countShare('DEVICE_SHARE_ORVANE')
    setShown(!showOrvaneType)
  }
  // Sends a card to a single chat. The entries are built at the press, under the card's rules, and
  // nothing is sent if isOver objects to them. Any outcome but "sent" keeps the page open, so the
  // user can try again or choose another way.
  const send = async (way: CardWay) => {
    const isWeChat = way === SHARE_TYPE.WE_CHAT
    countShare(isWeChat ? 'DEVICE_SHARE_WECHAT' : 'DEVICE_SHARE_WHATSAPP')
    const devices = getEntries(route.params, rules.onCard, true)
    if (isOver(devices)) return
    const success = isWeChat ? 'SHARE_HOME_SUCCESS' : 'SHARE_SUCCESS'
    if ((await sendCard({ way, entries: devices, success })) === 'sent') goBack()
  }
  // Only a chosen way leads on: a sheet closed without a choice changes nothing. The next page
  // gets the same parameters plus the way, so the terms set earlier carry over.
  const sendToSeveral = async () => {
    const shareType = await chooseInSheet({ title: I18n.t('SHARE_FOR_SEVERAL'), choices: cardWays })
    if (shareType) navigation.push('ShareSettingScreen', { ...route.params, shareType })
  }
  return (
    <Page
      bottom={<MainButton name={nameShare(entries.length)} isIdle={!showOrvaneType} busy={isBusy} onPress={press} />}
    >
      <ReceiverForm
        {...{ receiver, navigation }}
        isOpen={showOrvaneType}
        isAtHome={userRegion === 'cn'}
        placeholder={
          userRegion === 'as' ? undefined : I18n.t(userRegion === 'cn' ? 'SHARE_TO_PHONE' : 'SHARE_TO_EMAIL')
        }
      >
        <Row
          icon={CircleUserRound}
          name={I18n.t('SHARE_BY_ACCOUNT')}
          arrow={false}
          control={<QXImage source={showOrvaneType ? ChevronUp : ChevronDown} style={styles.chevron} />}
          onPress={_onPressOrvaneShare}
        />
      </ReceiverForm>
      <CardWays onPress={(way) => void send(way)} onSeveral={() => void sendToSeveral()} />
      <Group title={I18n.t('SHARE_HAVE_IT')}>
        {getReceivers(thing.deviceid).map((person) => (
          <PersonRow
            key={person['apikey']}
            person={person}
            endless={I18n.t('SHARE_FOREVER')}
            onPress={() => navigation.push('DeviceShareManage', { deviceid: thing.deviceid, apikey: person['apikey'] })}
          />
        ))}
      </Group>
    </Page>
  )
})

const pageStyles = createStyles((colors) => ({
  chevron: { width: HorizontalSize(32), height: HorizontalSize(32), tintColor: colors.placeholderColor },
}))
