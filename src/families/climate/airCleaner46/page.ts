import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { AirCleanerPicture } from '../appliance/pictures'

export default channelDetail({ pictures: { onIcon: AirCleanerPicture, offIcon: AirCleanerPicture } })
