import type { NativeCall, NativeFile } from '../http/sim'
import { ofWorld } from '../world/ofWorld'
import type { Params } from '../world/types'
import { times } from './cameras/ask'
import { type CardRecord, getCameras } from './cameras/Camera'

/** The length of a recording, in seconds. */
const length = 30
/** The player reports its position every so many ms. */
const step = 500

/** The player of one phone, which plays the recordings on a camera's card. */
interface Player {
  did: string
  record?: CardRecord
  /** Position in the recording, in ms. */
  place: number
  timer?: ReturnType<typeof setInterval>
}
const getPlayers = ofWorld(() => new Map<string, Player>())

function findPlayer({ world, host = '' }: NativeCall): Player {
  const all = getPlayers(world)
  if (!all.has(host)) all.set(host, { did: '', place: 0 })
  return all.get(host)!
}

/** Wraps an operation of the app: passes it the phone's player. `report` tells the app of a change. */
const withPlayer =
  (work: (player: Player, report: Report, args: any[]) => unknown) =>
  async (call: NativeCall): Promise<unknown> => {
    const { world, host, args } = call
    const player = findPlayer(call)
    const camera = getCameras(world).find(player.did || args[0])
    await world.clock.pause(times.answer)
    if (!camera?.isReachable || camera.faults.answers === 'silence') await world.clock.pause(times.silence)
    if (camera?.faults.answers) throw new Error('the camera refuses')
    const draw = () => {
      const { did, record, place, timer } = player
      const time = (record?.utcTime ?? 0) + place
      const payload = { did, name: camera?.look.name, isPlaying: Boolean(timer) || place > 0, time }
      world.tell('native', { event: 'recordPicture', payload, host })
    }
    const report = (cmd: string, more: Params = {}) => {
      world.tell('native', { event: 'onRecordVideoChange', payload: { did: player.did, cmd, ...more }, host })
      draw()
    }
    const answer = work(player, report, args) ?? '0'
    draw()
    return answer
  }

/** Reports a change to the app. */
type Report = (cmd: string, more?: Params) => void
function stop(player: Player): void {
  clearInterval(player.timer)
  player.timer = undefined
}
/** Plays on from the present position. */
function resume(player: Player, report: Report): void {
  stop(player)
  player.timer = setInterval(() => {
    player.place += step
    if (player.place < length * 1000) return report('onProgressChange', { progress: String(player.place) })
    stop(player)
    player.place = 0
    report('recordPlayEnd')
  }, step).unref()
}
/** Plays the recording from its beginning. */
function restart(player: Player, report: Report): void {
  player.place = 0
  resume(player, report)
  report('startSuccess', { allTime: length })
}

/** The phone's module that plays a camera's recordings. */
const file: NativeFile = {
  RecordPlayerModule: {
    /** Prepares to play the recordings of this camera. */
    createRecordController: withPlayer((player, _, [did]) => {
      stop(player)
      Object.assign(player, { did, record: undefined, place: 0 })
    }),
    setRecord: withPlayer((player, _, [record]) => void (player.record = record)),
    startPlayRecord: withPlayer(restart),
    /** Despite its name: pauses the recording. */
    parseRecordVideo: withPlayer(stop),
    resumeRecordVideo: withPlayer(resume),
    /** Plays another recording. */
    changeRecord: withPlayer((player, report, [record]) => {
      player.record = record
      restart(player, report)
    }),
    /** Goes to this second of the recording. */
    setProgress: withPlayer((player, _, [seconds]) => void (player.place = seconds * 1000)),
    /** Takes a photo, which the browser makes. */
    recordSnapshot: withPlayer(() => '0'),
  },
}
export default file
