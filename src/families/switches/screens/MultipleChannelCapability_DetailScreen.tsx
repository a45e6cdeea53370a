import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'

/** For types that say themselves whether all channels can be switched at once, whatever their firmware. */
export default multipleChannelDetail({ supportsAllOnOff: (thing) => DeviceFunctionCreator.isSupportAllOnOff(thing) })
