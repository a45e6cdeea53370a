/*
 * Builds the page for several channels with its default options.
 */
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

export default multipleChannelDetail()
