import { getFileUrl } from './standIns/files'

/** The browser shows what it keeps only by an address made for it. */
export const getPictureAddress = (path: string): Promise<string> => getFileUrl(path)
export const getVideoAddress = (path: string): string => path
