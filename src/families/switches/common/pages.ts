import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'

/** Pages that several types share. */
export const single = channelDetail()
export const several = multipleChannelDetail()
/** For types that say themselves whether all channels can be switched at once, whatever their firmware. */
export const severalByType = multipleChannelDetail({ supportsAllOnOff: DeviceFunctionCreator.isSupportAllOnOff })
