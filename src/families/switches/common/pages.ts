import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** Pages that several types share. */
export const single = channelDetail()
export const several = multipleChannelDetail()
