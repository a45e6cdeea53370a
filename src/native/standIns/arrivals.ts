import type { WebRTCModule } from '../cameras'
import { emitNative } from './emit'
import { fileStandIn } from './files'
import { simulated } from './simulator'

const gallery = simulated('Gallery') as { save(entry: object): Promise<void> }

/** Size of the header of each piece: the request's number and the size of the whole file, 4 bytes each. */
export const headSize = 8
/** A file that a camera is sending. */
interface Arrival {
  parts: Uint8Array<ArrayBuffer>[]
  size: number
  received: number
  end(file: Blob | undefined): void
  whole: Promise<Blob | undefined>
}
const arrivals = new Map<string, Arrival>()

/** The file that is sent for a request. Created when first needed. */
function findArrival(requestid: string): Arrival {
  const known = arrivals.get(requestid)
  if (known) return known
  let end: Arrival['end'] = () => undefined
  const whole = new Promise<Blob | undefined>((done) => (end = done))
  const made: Arrival = { parts: [], size: 0, received: 0, end, whole }
  arrivals.set(requestid, made)
  return made
}

/** Adds a piece to the file that a camera sends. A file of size 0 means that the camera doesn't have it. */
export function takePiece(piece: ArrayBuffer): void {
  const head = new DataView(piece)
  const requestid = String(head.getUint32(0))
  const arrival = findArrival(requestid)
  const part = new Uint8Array(piece, headSize)
  arrival.size = head.getUint32(4)
  arrival.parts.push(part)
  arrival.received += part.length
  emitNative('onFetchProgress', { requestid })
  if (arrival.received >= arrival.size) arrival.end(arrival.size ? new Blob(arrival.parts) : undefined)
}

/** A file as a data address. */
const toAddress = (file: Blob): Promise<string> =>
  new Promise((done, fail) => {
    const reader = new FileReader()
    reader.onload = () => done(reader.result as string)
    reader.onerror = () => fail(reader.error)
    reader.readAsDataURL(file)
  })

/** Saves a file at the path `target` or, if that is a time, in the gallery. */
async function storeFile(file: Blob, target: string): Promise<void> {
  const address = await toAddress(file)
  const content = address.slice(address.indexOf(',') + 1)
  if (!/^\d{13}$/.test(target)) return fileStandIn.writeBase64(target, content)
  const picture = `data:image/jpeg;base64,${content}`
  await gallery.save({ kind: 'photo', name: 'Camera', size: file.size, picture })
}

/** Stores the files that cameras send over their data channel, in the browser. */
export const arrivalStandIn: WebRTCModule = {
  /** Waits for the file of this request, and stores it. False if the camera doesn't have it. */
  async awaitFetch(requestid, target) {
    const file = await findArrival(requestid).whole
    arrivals.delete(requestid)
    if (file) await storeFile(file, target)
    return Boolean(file)
  },
}
