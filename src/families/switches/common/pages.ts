/*
 * Builds the detail pages of common sockets and switches from two shared page factories, and gives
 * the partner's socket a variant whose extra component exists only for the request that its hook
 * makes.
 */
import { observer } from 'mobx-react-lite'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import { usePartnerState } from '../../../things/kits/usePartnerState'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import type { DetailProps } from '../../../things/detail/detailScreen'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

export const SingleChannelScreen = channelDetail()
export const MultipleChannelScreen = multipleChannelDetail()

/** Renders nothing, but reads the socket's state from the partner's cloud. */
const AskPartner = observer(function AskPartner({ thing }: DetailProps) {
  usePartnerState(PLATFORM_TYPE.SMART_THINGS, thing)
  return null
})
/**
 * A hook needs a mounted component, so `AskPartner` is passed as `Top`.
 */
export const SmartThingsScreen = channelDetail({ hasBar: false, Top: AskPartner })
