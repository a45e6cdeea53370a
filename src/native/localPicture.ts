import { phone } from './phone'

/** The address with which an image component shows a picture file of the phone. */
export const getPictureAddress = async (path: string): Promise<string> => getVideoAddress(path)
/** The address with which `VideoView` plays a clip of the phone. */
export const getVideoAddress = (path: string): string => (phone.isAndroid ? `file://${path}` : path)
