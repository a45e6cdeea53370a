/*
 * Takes the devices ticked on ShareDevicesScreen, each with its own terms, and shares them all
 * with one account or by one card. The entries are built once and serve both ways. Either way, the
 * page closes only after success.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ReceiverForm } from '../../../things/sharing/ReceiverForm'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { type CardWay, sendCard } from './cards'
import { CardWays } from './CardWays'
import { DeviceShareStore } from './DeviceShareStore'
import { rules, withParts } from './parts'
import { isOver } from './share'
import { nameShare } from './terms'
import { useAccountShare } from './useAccountShare'

/** Chooses the receiver of several devices, which are shared in one request. */
export default function ShareDevicesDetailScreen({ navigation, route }: ScreenProps<'ShareDevicesDetailScreen'>) {
  const entries = withParts(route.params.data, rules.ofSeveralDevices)
  const { receiver, share } = useAccountShare(entries, { isEachOwn: true })
  useHeader(navigation, I18n.t('FEEDBACK_SUBOPTION_12'), undefined, undefined, receiver.isTouched)
  // The tab is set before leaving, so the list is already on it when it comes into view. The pop
  // takes away two pages: this one and the one with the ticks.
  const shareAll = async () => {
    if (!(await share())) return
    DeviceShareStore.changeTabIndex(0)
    navigation.pop(2) // to the list of all that is shared, which reads itself anew
  }
  const [isBusy, press] = useOnce(shareAll)
  // Here a card is for one person, so shareNum is fixed at 1. If the card isn't sent, the page
  // stays and the ticked devices are kept.
  const shareByCard = async (way: CardWay) => {
    if (isOver(entries)) return
    if ((await sendCard({ way, entries, shareNum: 1 })) === 'sent') navigation.pop(2)
  }
  return (
    <Page bottom={<MainButton name={nameShare(entries.length)} busy={isBusy} onPress={press} />}>
      <ReceiverForm title={I18n.t('SHARE_BY_ACCOUNT')} {...{ receiver, navigation }} />
      <CardWays onPress={(way) => void shareByCard(way)} />
    </Page>
  )
}
