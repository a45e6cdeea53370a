import type { NativeCall } from '../../http/sim'
import { type Camera, getCameras } from './Camera'

export const times = { answer: 200, silence: 30_000 }

/** Makes an operation of a function for the camera that is asked. A camera out of reach answers too late. */
export const withCamera =
  (work: (camera: Camera, call: NativeCall) => unknown) =>
  async (call: NativeCall): Promise<unknown> => {
    const [first, second] = call.args
    const cameras = getCameras(call.world)
    const camera = cameras.find(first?.did ?? first) ?? cameras.find(second)
    if (!camera) throw new Error('no such camera')
    await call.world.clock.pause(times.answer)
    if (!camera.isReached) await call.world.clock.pause(times.silence)
    return work(camera, call)
  }
/** An operation that stores a setting of the camera. */
export const storesAs = (key: string, read: (args: any[]) => unknown) =>
  withCamera((camera, { args }) => {
    camera.settings[key] = read(args)
    camera.showSettings()
    return '0'
  })
/** An operation that answers a setting. */
export const reads = (key: string) => withCamera(({ settings }) => settings[key])
