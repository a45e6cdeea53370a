import type { NativeCall, NativeFile } from '../http/sim'
import { ofWorld } from '../world/ofWorld'
import type { Params } from '../world/types'
import { times } from './cameras/ask'
import { type CardRecord, getCameras } from './cameras/Camera'

// Plays the recordings of a camera's card, one for each phone.

const length = 30
const step = 500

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

/** Makes an operation of a function for the player of the phone that calls. `tell` reports a change to the app. */
const withPlayer =
  (work: (player: Player, tell: (cmd: string, more?: Params) => void, args: any[]) => unknown) =>
  async (call: NativeCall): Promise<unknown> => {
    const { world, host, args } = call
    const player = findPlayer(call)
    const camera = getCameras(world).find(player.did || args[0])
    await world.clock.pause(times.answer)
    if (!camera?.isReached || camera.faults.answers === 'silence') await world.clock.pause(times.silence)
    if (camera?.faults.answers) throw new Error('the camera refuses')
    const draw = () => {
      const { did, record, place, timer } = player
      const time = (record?.utcTime ?? 0) + place
      const payload = { did, name: camera?.look.name, isPlaying: Boolean(timer) || place > 0, time }
      world.tell('native', { event: 'recordPicture', payload, host })
    }
    const tell = (cmd: string, more: Params = {}) => {
      world.tell('native', { event: 'onRecordVideoChange', payload: { did: player.did, cmd, ...more }, host })
      draw()
    }
    const answer = work(player, tell, args) ?? '0'
    draw()
    return answer
  }

type Tell = (cmd: string, more?: Params) => void
function stop(player: Player): void {
  clearInterval(player.timer)
  player.timer = undefined
}
/** Plays on from the present position. */
function run(player: Player, tell: Tell): void {
  stop(player)
  player.timer = setInterval(() => {
    player.place += step
    if (player.place < length * 1000) return tell('onProgressChange', { progress: String(player.place) })
    stop(player)
    player.place = 0
    tell('recordPlayEnd')
  }, step).unref()
}
/** Plays the recording from its beginning. */
function begin(player: Player, tell: Tell): void {
  player.place = 0
  run(player, tell)
  tell('startSuccess', { allTime: length })
}

const file: NativeFile = {
  RecordPlayerModule: {
    createRecordController: withPlayer((player, _, [did]) => {
      stop(player)
      Object.assign(player, { did, record: undefined, place: 0 })
    }),
    setRecord: withPlayer((player, _, [record]) => void (player.record = record)),
    startPlayRecord: withPlayer(begin),
    parseRecordVideo: withPlayer(stop),
    resumeRecordVideo: withPlayer(run),
    changeRecord: withPlayer((player, tell, [record]) => {
      player.record = record
      begin(player, tell)
    }),
    setProgress: withPlayer((player, _, [seconds]) => void (player.place = seconds * 1000)),
    recordSnapshot: withPlayer(() => '0'),
  },
}
export default file
