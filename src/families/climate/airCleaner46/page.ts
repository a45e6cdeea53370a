import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'

/** The page of an air cleaner that can only be turned on and off: one large switch. */
export default channelDetail()
