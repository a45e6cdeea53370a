import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'

/** A receiver with one channel: one large key to press. */
export default channelDetail({ hasBar: false })
