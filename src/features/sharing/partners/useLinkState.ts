import { useEffect } from 'react'
import { nameFailure } from '../../../connectivity/http/failure'
import { type Linkable, partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { LogUtil } from '../../../core/log/LogUtil'

/** Whether a partner is linked, asked anew when a page opens. Observers only. */
export function useLinkState(partner: Linkable, otherwise = false): boolean {
  useEffect(() => {
    partnerLinks.readLinkStates().catch((error: unknown) => LogUtil.info('useLinkState ', nameFailure(error)))
  }, [])
  return partnerLinks.isUnknown ? otherwise : partnerLinks.get(partner).isLinked
}
