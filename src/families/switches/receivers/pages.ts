import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** The page of a receiver, which reports nothing: it only has buttons. */
export const single = channelDetail({ hasBar: false })
export const several = multipleChannelDetail({ hasBar: () => false })
