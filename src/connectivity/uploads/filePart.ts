import { phone } from '../../native/phone'

/** A file of the phone for a `FormData`. `path` may also be the address of a picture in the gallery. */
export const toFilePart = async (path: string, name: string, type: string): Promise<Blob> =>
  ({ uri: phone.isAndroid && path.startsWith('/') ? `file://${path}` : path, name, type }) as unknown as Blob

/** The content type header of a form with files. */
export const getFormType = (): Record<string, string> => ({
  'Content-Type': phone.isAndroid ? 'multipart/form-data;' : 'multipart/form-data;boundary=qwerqwer',
})
