import { type Linkable, type LinkState, partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { toast } from '../../../things/model/askCloud'
import { asksGuest } from './linkAccount'
import { getBindAccoutParam, partners } from './partners'

/** Where a partner's link is looked after, or begins. */
export function openPartner(
  navigation: ScreenNavigation,
  type: Linkable,
  { isLinked, isExpired }: LinkState = partnerLinks.get(type),
): void {
  if (asksGuest(navigation)) return
  if (type === PLATFORM_TYPE.ALEXA && !netWorkStore.network.isNetConnected) return toast('CURRENT_NETWORK_NOT_USABLE')
  const { linkPage, linkedPage } = partners[type]
  const state = isLinked ? 1 : 0
  navigation.navigate(isLinked && !isExpired ? linkedPage : linkPage, { ...getBindAccoutParam(type), state })
}
