import { type Linkable, partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { useWhenBack } from '../../../core/navigation/useWhenBack'

/** Reads the links whenever the user comes back to the page, as they may have changed. For observers only. */
export const useFreshLinks = (navigation: ScreenNavigation): void =>
  useWhenBack(navigation, () =>
    partnerLinks.readLinkStates().catch((error: unknown) => LogUtil.info('partner links ', nameFailure(error))),
  )

/** Whether a partner is linked; `otherwise` counts until the links have been read. For observers only. */
export function useLinkState(navigation: ScreenNavigation, partner: Linkable, otherwise: boolean): boolean {
  useFreshLinks(navigation)
  return partnerLinks.isUnknown ? otherwise : partnerLinks.get(partner).isLinked
}
