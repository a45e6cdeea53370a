import { files } from '../../native/files'

export const toFilePart = async (path: string, name: string, type: string): Promise<Blob> =>
  new File([new Uint8Array(await files.readBytes(path))], name, { type })

/** Browsers name the type themselves, with the boundary that they have chosen. */
export const getFormType = (): Record<string, string> => ({})
