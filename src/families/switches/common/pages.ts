import { observer } from 'mobx-react-lite'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import { usePartnerState } from '../../../things/kits/usePartnerState'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import type { DetailProps } from '../../../things/detail/detailScreen'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** Pages that several types share. */
export const single = channelDetail()
export const several = multipleChannelDetail()

/** Draws nothing, but reads the socket's state from the partner's cloud. */
const AskPartner = observer(function AskPartner({ thing }: DetailProps) {
  usePartnerState(PLATFORM_TYPE.SMART_THINGS, thing)
  return null
})
export const smartThings = channelDetail({ hasBar: false, Top: AskPartner })
