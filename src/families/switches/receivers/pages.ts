import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** The pages of receivers with one channel, and with several. As receivers report nothing, they only have buttons. */
export const OneChannelReceiverScreen = channelDetail({ hasBar: false })
export const ReceiverChannelsScreen = multipleChannelDetail({ hasBar: () => false })
