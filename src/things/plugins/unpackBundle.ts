import { unzipSync } from 'fflate'
import { files } from '../../native/files'

/** A name that leads out of the folder could replace the app's own files. */
const leavesFolder = (name: string): boolean =>
  /^[/\\]|^[a-z]:|\\/i.test(name) || name.split('/').some((part) => part === '..')

/** Unpacks all of an archive, or nothing: the folder appears under its name when every file is there. */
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
