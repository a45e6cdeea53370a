import type { ShareEntry } from '../../../connectivity/devices/ShareHttp'
import { I18n } from '../../../core/texts/I18n'
import { useReceiver } from '../../../things/sharing/ReceiverForm'
import { checkReceiver, isOver, shareWith } from './share'

/**
 * The form for the receiver, and the function that shares with them: true when they have the devices. `byRegion`: the typed
 * account must also fit the rules of the user's region. `isEachOwn`: each device is shared on its own terms.
 */
export function useAccountShare(
  entries: readonly ShareEntry[],
  options: { byRegion?: boolean; isEachOwn?: boolean } = {},
) {
  const receiver = useReceiver()
  const share = async (): Promise<boolean> => {
    const { account, comment, fault } = receiver
    if (isOver(entries)) return false
    const checked = await checkReceiver(account, receiver.country.countryCode, options)
    if ('fault' in checked) {
      fault.tell(I18n.t(checked.fault))
      return false
    }
    const tellUnknown = () => receiver.tellUnknown(checked.user)
    return shareWith({ entries, ...checked, comment: comment.trim(), tellUnknown }, options.isEachOwn)
  }
  return { receiver, share }
}
