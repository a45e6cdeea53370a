import type { ServerResponse } from 'node:http'
import { readFile } from 'node:fs/promises'
import { type CloudFile, ok, refuse } from '../http/Api'
import { getCameras, type VideoFaults } from '../native/cameras/Camera'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'

// What cameras keep in the cloud: one clip and a few pictures serve them all.

const day = 86_400_000
/** Each camera has so many recordings on each of the last days. */
const [days, perDay] = [3, 15]
/** How many pictures there are to choose from. */
const pictureCount = 3

/** A recording, as the cloud lists it; `picture` is the number of its picture. */
interface Video {
  id: string
  date: number
  picture: number
  eventType: number
}
/** The recordings of all cameras. */
class VideoBook {
  /** Files that phones have fetched. */
  readonly fetched: string[] = []
  private readonly videos = new Map<string, Video[]>()

  constructor(private readonly world: World) {}

  /** A camera's recordings: of today and the two days before, by the phone's days. Created with the first request. */
  list({ itemData }: SimThing, midnight: number): Video[] {
    const id = itemData['deviceid'] as string
    if (!this.videos.has(id)) {
      const now = this.world.clock.now()
      const today = now - ((((now - midnight) % day) + day) % day)
      const videos = Array.from({ length: days }, (_, back) => {
        const begin = today - back * day
        const length = back ? day : now - today
        return Array.from({ length: perDay }, (__, place) => ({
          date: Math.floor(begin + (length * (perDay - place)) / (perDay + 1)),
        }))
      }).flat()
      this.videos.set(
        id,
        videos.map(({ date }, place) => ({
          id: `${id}-${place + 1}`,
          date,
          picture: (place % pictureCount) + 1,
          eventType: place % 4 === 1 ? 5 : 1,
        })),
      )
    }
    return this.videos.get(id)!
  }
  /** Deletes a recording. False if there is none with this id. */
  remove(deviceid: string, id: string): boolean {
    const videos = this.videos.get(deviceid) ?? []
    const place = videos.findIndex((video) => video.id === id)
    if (place >= 0) videos.splice(place, 1)
    return place >= 0
  }
}
export const getVideos = ofWorld((world) => new VideoBook(world))

/** Reads a file of the folder `media`. */
const readMedia = (name: string) => readFile(new URL(`../media/${name}`, import.meta.url))
/** Sends a picture (`/content/recording/picture/2/<id>`) or the clip (`/content/recording/clip/<id>`). */
export async function serveRecording(world: World, url: URL, response: ServerResponse): Promise<void> {
  const [, , , kind, ...rest] = url.pathname.split('/')
  const book = getVideos(world)
  const faults = getCameras(world).videoFaults
  book.fetched.push(`${kind} ${rest.at(-1)}`)
  if (kind === 'picture') {
    if (faults.losesPicture && rest[1]?.endsWith('-1')) return void response.writeHead(404).end()
    return void response.writeHead(200, { 'content-type': 'image/jpeg' }).end(await readMedia(`door-${rest[0]}.jpg`))
  }
  const clip = await readMedia('clip.mp4')
  response.writeHead(200, { 'content-type': 'video/mp4', 'content-length': clip.length })
  if (!faults.clip) return void response.end(clip)
  response.write(clip.subarray(0, clip.length / 2), () => faults.clip === 'cut' && response.destroy())
}

/** Serves the recordings of cameras. */
const videos: CloudFile = (api) => {
  const findCamera = (world: World, account: Parameters<World['mayUse']>[0], fields: Params) => {
    const thing = world.findThing(fields['deviceid'])
    return thing && world.mayUse(account, thing) ? thing : undefined
  }
  // Lists a camera’s recordings of a period.
  api.on('GET', 'IOT_IPC_VIDEO_HISTORY', ({ world, account, fields, request }) => {
    const thing = findCamera(world, account, fields)
    if (!thing) return refuse(405, 'no such device')
    const [from, last, num] = [fields['from'], fields['last'] ?? 0, fields['num']].map(Number) as [
      number,
      number,
      number,
    ]
    const files = `http://${request.headers.host}/content/recording`
    const list = getVideos(world)
      .list(thing, last || from)
      .filter(({ date }) => date < from && date >= last)
      .slice(0, num)
      .map(({ id, date, picture, eventType }) => ({
        id,
        date,
        eventType,
        screenshot: { url: `${files}/picture/${picture}/${id}` },
        video: { duration: 10, key: id },
      }))
    return ok({ list })
  })
  // Counts a camera’s recordings on each day.
  api.on('GET', 'IOT_IPC_VIDEO_MARK', ({ world, account, fields }) => {
    const thing = findCamera(world, account, fields)
    if (!thing) return refuse(405, 'no such device')
    const [startAt, endAt] = [Number(fields['startAt']), Number(fields['endAt'])]
    const marks = new Map<number, number>()
    for (const { date } of getVideos(world).list(thing, startAt)) {
      if (date < startAt || date >= endAt) continue
      const midnight = startAt + Math.floor((date - startAt) / day) * day
      marks.set(midnight, (marks.get(midnight) ?? 0) + 1)
    }
    return ok({ list: [...marks].map(([start, videoNum]) => ({ startAt: start, videoNum })) })
  })
  // Returns the address of a recording’s clip.
  api.on('GET', 'IOT_IPC_VIDEO_FILE', ({ world, account, fields: { key }, request }) =>
    findCamera(world, account, { deviceid: String(key).replace(/-\d+$/, '') })
      ? ok({ url: `http://${request.headers.host}/content/recording/clip/${key}` })
      : refuse(405, 'no such recording'),
  )
  api.on('DELETE', 'IOT_IPC_VIDEO_FILE_DELETE', ({ world, account, fields }) => {
    const thing = findCamera(world, account, fields)
    return thing && getVideos(world).remove(fields['deviceid'], fields['id']) ? ok() : refuse(405, 'no such recording')
  })
  // Lists the devices that save recordings in the cloud. Here these are all devices.
  api.on('GET', 'GET_USER_DEVICE_BY_LABEL', ({ world, account }) =>
    ok({
      list: world.things.filter((thing) => world.mayUse(account, thing)).map(({ itemData }) => itemData['deviceid']),
    }),
  )
}
export default videos

Object.assign(panelCommands, {
  videoFaults(world: World, faults: VideoFaults) {
    Object.assign(getCameras(world).videoFaults, faults)
    world.tell('panel', {})
  },
})
