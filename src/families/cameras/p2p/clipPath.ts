import { files } from '../../../native/files'
import { phone } from '../../../native/phone'

/** Holds all that the app keeps. iPhones give it another name with each update of the app. */
const getHome = (): string => files.documentPath.slice(0, files.documentPath.lastIndexOf('/'))
const toPath = (uri: string): string => uri.replace(/^file:\/\//, '').replace(/^\/private(?=\/var\/)/, '')

/** What is remembered of a clip's place: it begins behind the app's own folder. */
export function shortenPath(uri: string): string {
  const [path, home] = [toPath(uri), getHome()]
  return path.startsWith(`${home}/`) ? path.slice(home.length + 1) : path
}
/** Where it lies now. Older entries still have the whole path, with the name that the folder had then. */
export function findPath(stored: string): string {
  const [path, home] = [toPath(stored), getHome()]
  if (!path.startsWith('/')) return `${home}/${path}`
  const around = home.slice(0, home.lastIndexOf('/') + 1)
  const isMoved = phone.isIOS && around.length > 1 && path.startsWith(around)
  return isMoved ? `${home}/${path.slice(around.length).split('/').slice(1).join('/')}` : path
}
