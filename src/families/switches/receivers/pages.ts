import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** The page of a receiver with one channel. As receivers report nothing, it only has buttons. */
export const OneChannelReceiverScreen = channelDetail({ hasBar: false })
export const ReceiverChannelsScreen = multipleChannelDetail({ hasBar: () => false })
