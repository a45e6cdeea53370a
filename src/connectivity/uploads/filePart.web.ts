import { files } from '../../native/files'

/** What the user has picked the browser itself keeps. */
const read = async (path: string): Promise<BlobPart> =>
  path.startsWith('blob:') ? (await fetch(path)).blob() : new Uint8Array(await files.readBytes(path))

export const toFilePart = async (path: string, name: string, type: string): Promise<Blob> =>
  new File([await read(path)], name, { type })

/** Browsers name the type themselves, with the boundary that they have chosen. */
export const getFormType = (): Record<string, string> => ({})
