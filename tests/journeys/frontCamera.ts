import type { Locator, Page } from 'playwright-core'
import { type Camera, getCameras } from '../../simulator/native/cameras/Camera'
import { openDevice, openHome } from './atHome'
import { settle, type useSimulator } from './phone'

/** The name of the camera that these tests use. */
export const front = 'Front door camera'
/** Finds the camera's picture, whose label describes what it shows. */
export const picture = (phone: Page, label: string): Locator => phone.getByRole('img', { name: label, exact: true })
/** Returns the host of the phone's app, by which the simulator tells phones apart. */
export const hostOf = (phone: Page): string => new URL(phone.url()).host
/** Returns functions for the camera at the front door, and for phones that may use their own camera and microphone. */
export function frontCameraOf(simulator: ReturnType<typeof useSimulator>) {
  return {
    /** The simulated camera at the front door. */
    camera: (): Camera => getCameras(simulator.world).findByThing(simulator.find(front))!,
    /** Opens a home on a phone that may use its own camera and microphone. */
    async openPhone(home?: string, isSecond = false): Promise<Page> {
      const phone = await openHome(simulator, home, isSecond ? { isSecond } : {})
      await phone.context().grantPermissions(['camera', 'microphone'])
      return phone
    },
    /** Opens the camera's page, and waits for its picture. */
    async openFront(phone: Page): Promise<void> {
      await openDevice(phone, 'Porch', front)
      await picture(phone, `${front}, live`).waitFor()
    },
    /** Waits until the camera has sent this phone another frame. */
    async hearFrame(phone: Page): Promise<void> {
      await new Promise<void>((done) => {
        const stop = simulator.world.listen((_, { payload, host }) => {
          if (payload?.cmd !== 'onVideoInfo' || !payload.fps || host !== hostOf(phone)) return
          stop()
          done()
        })
      })
      await settle(phone)
    },
  }
}
