import { unzipSync } from 'fflate'
import { files } from '../../native/files'

/** Whether a file name leads out of the folder, so that it could replace the app's own files. */
const leavesFolder = (name: string): boolean =>
  /^[/\\]|^[a-z]:|\\/i.test(name) || name.split('/').some((part) => part === '..')

/** Unpacks an archive. The folder gets its name once all files are there, so that half of an archive is never used. */
export async function unpackBundle(archive: string, folder: string): Promise<void> {
  const entries = Object.entries(unzipSync(await files.readBytes(archive))).filter(([name]) => !name.endsWith('/'))
  const stranger = entries.find(([name]) => leavesFolder(name))
  if (stranger) throw new Error('an entry leads out of its folder')
  const half = `${folder}.new`
  await files.remove(half)
  try {
    await files.makeFolder(half)
    for (const [name, bytes] of entries) {
      const path = `${half}/${name}`
      await files.makeFolder(path.slice(0, path.lastIndexOf('/')))
      await files.writeBytes(path, bytes)
    }
    await files.remove(folder)
    await files.move(half, folder)
  } catch (error) {
    await files.remove(half)
    throw error
  }
}
