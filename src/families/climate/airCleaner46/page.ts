/*
 * Gives this device type the detail page that `channelDetail` builds without arguments.
 */
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'

export default channelDetail()
