import { phone } from './phone'

/** What a picture in the phone's files is shown by. */
export const getPictureAddress = async (path: string): Promise<string> => getVideoAddress(path)
/** The same for a clip. */
export const getVideoAddress = (path: string): string => (phone.isAndroid ? `file://${path}` : path)
