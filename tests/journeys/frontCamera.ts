import type { Locator, Page } from 'playwright-core'
import { type Camera, getCameras } from '../../simulator/native/cameras/Camera'
import { openDevice, openHome } from './atHome'
import { settle, type useSimulator } from './phone'

export const front = 'Front door camera'
export const picture = (phone: Page, label: string): Locator => phone.getByRole('img', { name: label, exact: true })
export const hostOf = (phone: Page): string => new URL(phone.url()).host
/** The camera at the front door, and phones with permission for their own camera and microphone. */
export function frontCameraOf(simulator: ReturnType<typeof useSimulator>) {
  return {
    camera: (): Camera => getCameras(simulator.world).findByThing(simulator.find(front))!,
    async openPhone(home?: string, isSecond = false): Promise<Page> {
      const phone = await openHome(simulator, home, isSecond ? { isSecond } : {})
      await phone.context().grantPermissions(['camera', 'microphone'])
      return phone
    },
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
