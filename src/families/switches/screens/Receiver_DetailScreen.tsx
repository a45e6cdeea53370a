import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

/** A receiver only listens: it has keys to press, and nothing to tell. */
export default multipleChannelDetail({ hasBar: () => false })
