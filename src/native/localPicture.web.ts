import { getFileUrl } from './standIns/files'

/** An address with which the browser can show a picture that the app has stored. */
export const getPictureAddress = (path: string): Promise<string> => getFileUrl(path)
export const getVideoAddress = (path: string): string => path
