import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

// What a phone that serves as a camera answers on its data channel.

const minute = 60_000
const day = 24 * 60 * minute

/** A recording of a movement, in the form in which the app gets it. */
interface Recording {
  id: string
  start: number
  end: number
  imageId: string
  videoUrl: string
}
/** The recordings of a phone that serves as a camera. */
class PhoneCamera {
  /** Three of today and two of yesterday, the newest first. */
  readonly recordings: Recording[]
  /** Ids of pictures that can't be loaded. */
  readonly lostPictures = new Set<string>()

  constructor(now: number) {
    const midnight = new Date(now).setHours(0, 0, 0, 0)
    const today = [0.9, 0.6, 0.3].map((part) => midnight + part * (now - midnight))
    const yesterday = [20, 9].map((hour) => midnight - day + hour * 60 * minute)
    this.recordings = [...today, ...yesterday].map((time, place) => {
      const start = Math.floor(time)
      return { id: `${place + 1}`, start, end: start + 10_000, imageId: `picture-${place + 1}`, videoUrl: '' }
    })
  }
}
const phoneCameras = new WeakMap<SimThing, PhoneCamera>()
/** The recordings of a phone that serves as a camera; invented when they are first asked for. */
export function getPhoneCamera(world: World, thing: SimThing): PhoneCamera {
  if (!phoneCameras.has(thing)) phoneCameras.set(thing, new PhoneCamera(world.clock.now()))
  return phoneCameras.get(thing)!
}

/** What the camera's end sends: a message, a file, or the news that there is none. */
export type Outcome = [type: 'say' | 'picture' | 'clip' | 'none', data: unknown]
type RequestHandler = (request: Params, camera: PhoneCamera, thing: SimThing, world: World) => Params | Outcome

/** Handlers of the phone's requests, by command. */
const handlers: Record<string, RequestHandler> = {
  /** The last recordings before a time. */
  FETCH_RECORD: ({ fromNowBefore, num }, { recordings }) => ({
    list: recordings.filter(({ start }) => start < Number(fromNowBefore)).slice(0, Number(num)),
  }),
  /** The recordings between two times. */
  PLAY_FETCH_RECORD({ from, last, num }, { recordings }) {
    const [begin, end] = [Number(from), Number(last)].sort((a, b) => a - b) as [number, number]
    return { list: recordings.filter(({ start }) => start >= begin && start < end).slice(0, Number(num)) }
  },
  /** How many recordings each day has. */
  PLAY_FETCH_VIDEO_MARK({ startAt, endAt }, { recordings }) {
    const marks = new Map<number, number>()
    // days begin at the time in the request: the phone's midnight
    for (const { start } of recordings) {
      if (start < Number(startAt) || start >= Number(endAt)) continue
      const timeStamp = Number(startAt) + Math.floor((start - Number(startAt)) / day) * day
      marks.set(timeStamp, (marks.get(timeStamp) ?? 0) + 1)
    }
    return { error: 0, marks: [...marks].map(([timeStamp, videoNum]) => ({ timeStamp, videoNum })) }
  },
  /** Deletes a recording. */
  DELETE_EVENT({ motion_event_id: id }, { recordings }) {
    const place = recordings.findIndex((one) => one.id === String(id))
    if (place >= 0) recordings.splice(place, 1)
    return { error: place >= 0 ? '0' : '1' }
  },
  /** Whether the camera records movements. `MOTION_SWITCH_UPDATE` sets that. */
  MOTION_SWITCH_QUERY: (_, __, { itemData }) => ({ error: 0, motion_detect: itemData['params'].motion_detect ?? 0 }),
  MOTION_SWITCH_UPDATE({ motion_detect }, _, thing, world) {
    world.report(thing, { motion_detect: Number(motion_detect) })
    return { error: 0 }
  },
  /** The picture of a recording. */
  FETCH_IMAGE({ imageid, requestid }, { recordings, lostPictures }) {
    const found = recordings.find(({ imageId }) => imageId === imageid)
    return found && !lostPictures.has(imageid) ? ['picture', { requestid, time: found.start }] : ['none', { requestid }]
  },
  /** The clip of a recording. */
  FETCH_VIDEO({ motion_event_id: id, requestid }, { recordings }) {
    const found = recordings.find((one) => one.id === id)
    return found ? ['clip', { requestid, time: found.start }] : ['none', { requestid }]
  },
  /** A photo of the live picture. */
  FETCH_SNAP_SHOT: ({ requestid }) => ['picture', { requestid }],
}

/** Handles a request of the phone, and returns what the camera's end is to send. */
export function answerRequest(world: World, thing: SimThing, request: Params): Outcome {
  const { requestid, command } = request
  const answer = handlers[command]?.(request, getPhoneCamera(world, thing), thing, world) ?? { error: 1 }
  return Array.isArray(answer) ? (answer as Outcome) : ['say', JSON.stringify({ requestid, ...answer })]
}
