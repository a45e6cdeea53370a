import { phone } from '../../native/phone'

/** A file of the phone in a form: the toolkit reads it from its place as it sends. Galleries name it by an address. */
export const toFilePart = async (path: string, name: string, type: string): Promise<Blob> =>
  ({ uri: phone.isAndroid && path.startsWith('/') ? `file://${path}` : path, name, type }) as unknown as Blob

export const getFormType = (): Record<string, string> => ({
  'Content-Type': phone.isAndroid ? 'multipart/form-data;' : 'multipart/form-data;boundary=qwerqwer',
})
