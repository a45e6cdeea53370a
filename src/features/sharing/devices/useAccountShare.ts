import { useState } from 'react'
import type { ShareEntry } from '../../../connectivity/devices/ShareHttp'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useReceiver } from '../../../things/sharing/ReceiverForm'
import { checkReceiver, isOver, listShares, shareWith } from './share'

/** What somebody types of a receiver, and what the button that shares does with it: true when they have the devices. */
export function useAccountShare(
  navigation: ScreenNavigation,
  entries: readonly ShareEntry[],
  options: { byRegion?: boolean; isEachOwn?: boolean } = {},
) {
  const receiver = useReceiver()
  const [before] = useState(() => listShares(entries.map(({ deviceid }) => deviceid)))
  const share = async (): Promise<boolean> => {
    const { account, comment, country, fault } = receiver
    if (isOver(entries)) return false
    const checked = await checkReceiver(account, country.countryCode, options)
    if ('user' in checked)
      return shareWith({ entries, user: checked.user, comment, before, navigation }, options.isEachOwn)
    fault.tell(I18n.t(checked.fault))
    return false
  }
  return { receiver, share }
}
