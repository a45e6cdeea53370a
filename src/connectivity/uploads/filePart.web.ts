import { files } from '../../native/files'

/** Reads a file that the app has stored, or that the user has picked in the browser. */
const read = async (path: string): Promise<BlobPart> =>
  path.startsWith('blob:') ? (await fetch(path)).blob() : new Uint8Array(await files.readBytes(path))

/** A file for a `FormData`. */
export const toFilePart = async (path: string, name: string, type: string): Promise<Blob> =>
  new File([await read(path)], name, { type })

/** Returns the header with a form's content type: none, as browsers set it themselves. */
export const getFormType = (): Record<string, string> => ({})
