import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** A receiver only listens: it has keys to press, and nothing to tell. */
export const single = channelDetail({ hasBar: false })
export const several = multipleChannelDetail({ hasBar: () => false })
