import { type Linkable, partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { tellCloudFailure } from '../../../things/changes/stored'
import { toast } from '../../../ui/toasts/ToastUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { asksGuest } from './linkAccount'
import { getBindAccoutParam, partners } from './partners'

/** Opens the page of a linked partner, or the one that links it. Another phone may just have changed that. */
export async function openPartner(navigation: ScreenNavigation, type: Linkable): Promise<void> {
  if (asksGuest(navigation)) return
  if (type === PLATFORM_TYPE.ALEXA && !netWorkStore.network.isNetConnected) return toast('CURRENT_NETWORK_NOT_USABLE')
  const reading = partnerLinks.readLinkStates()
  await LoadingUtil.during(reading) // after a failure, what was known last counts
  if (partnerLinks.isUnknown) return reading.catch(tellCloudFailure)
  const { isLinked, isExpired } = partnerLinks.get(type)
  const { linkPage, linkedPage } = partners[type]
  const state = isLinked ? 1 : 0
  navigation.navigate(isLinked && !isExpired ? linkedPage : linkPage, { ...getBindAccoutParam(type), state })
}
