import { observer } from 'mobx-react-lite'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import { usePartnerState } from '../../../things/kits/usePartnerState'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import type { DetailProps } from '../../../things/detail/detailScreen'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** The page of switches and sockets with one channel. */
export const SingleChannelScreen = channelDetail()
/** The page of switches and sockets with several channels. */
export const MultipleChannelScreen = multipleChannelDetail()

/** Renders nothing, but reads the socket's state from the partner's cloud. */
const AskPartner = observer(function AskPartner({ thing }: DetailProps) {
  usePartnerState(PLATFORM_TYPE.SMART_THINGS, thing)
  return null
})
/** The page of a socket that is controlled through SmartThings' cloud. */
export const SmartThingsScreen = channelDetail({ hasBar: false, Top: AskPartner })
