import type { NativeCall } from '../../http/sim'
import { type Camera, getCameras } from './Camera'

/** A camera answers after so many ms; one that doesn't answer lets the app wait so long. */
export const times = { answer: 200, silence: 30_000 }

/** Wraps an operation of the app: passes it the camera that is asked. A camera out of reach answers too late. */
export const withCamera =
  (work: (camera: Camera, call: NativeCall) => unknown) =>
  async (call: NativeCall): Promise<unknown> => {
    const [first, second] = call.args
    const cameras = getCameras(call.world)
    const camera = cameras.find(first?.did ?? first) ?? cameras.find(second)
    if (!camera) throw new Error('no such camera')
    await call.world.clock.pause(times.answer)
    if (!camera.isReachable) await call.world.clock.pause(times.silence)
    return work(camera, call)
  }
/** Creates an operation that stores a setting of the camera. */
export const storesSetting = (key: string, read: (args: any[]) => unknown) =>
  withCamera((camera, { args }) => {
    camera.settings[key] = read(args)
    camera.updatePanel()
    return '0'
  })
/** Creates an operation that returns a setting of the camera. */
export const returnsSetting = (key: string) => withCamera(({ settings }) => settings[key])
