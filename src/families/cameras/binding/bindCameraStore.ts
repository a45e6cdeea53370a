import { action, observable, reaction, runInAction } from 'mobx'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { cameraBinding, hasBindCamera } from '../../../things/plugins/showsBrandLogo'

interface Stored {
  /** The camera that watches over a device, by their ids. */
  bindCamera: Record<string, string>
  hasShowBindCameraRedDot: boolean
  hasShowBindCameraMasking: boolean
}
const getKey = (apikey: string) => `BIND_CAMERA_${apikey}`

/** Which cameras watch over which devices. It is kept on this phone, for each user apart. */
class BindCameraStore {
  /** The user has pressed the way there once. */
  @observable accessor hasShowBindCameraRedDot = false
  /** The user has been told of it. Taken for granted until that is known. */
  @observable accessor hasShowBindCameraMasking = true

  /** Follows the user; answers how to stop. */
  start(): () => void {
    const stops = [
      reaction(
        () => currentUserStore.apikey,
        (apikey) => void this.load(apikey),
        { fireImmediately: true },
      ),
      thingEvents.thingDeleted.listen((thing) => this.forget(thing)),
    ]
    return () => stops.forEach((stop) => stop())
  }
  private async load(apikey: string): Promise<void> {
    runInAction(() => {
      cameraBinding.bindCamera = undefined
      this.hasShowBindCameraMasking = true
    })
    if (!apikey) return
    const stored = await DataStorageUtils.get<Partial<Stored>>(getKey(apikey))
    if (apikey !== currentUserStore.apikey) return
    runInAction(() => {
      cameraBinding.bindCamera = stored?.bindCamera ?? {}
      this.hasShowBindCameraRedDot = Boolean(stored?.hasShowBindCameraRedDot)
      this.hasShowBindCameraMasking = Boolean(stored?.hasShowBindCameraMasking)
    })
  }
  private save(change: Partial<Stored>): void {
    const { apikey } = currentUserStore
    if (apikey) void DataStorageUtils.update(getKey(apikey), change)
  }
  @action private change(bindCamera: Record<string, string>): void {
    cameraBinding.bindCamera = bindCamera
    this.save({ bindCamera })
  }

  hasBindCamera = hasBindCamera
  findCamera = ({ deviceid }: Thing): Thing | undefined => {
    const id = cameraBinding.bindCamera?.[deviceid]
    return id ? ThingsStore.findDeviceEntityById(id) : undefined
  }
  bind({ deviceid }: Thing, camera: Thing): void {
    this.change({ ...cameraBinding.bindCamera, [deviceid]: camera.deviceid })
  }
  unBindCamera({ deviceid }: Thing): void {
    const { [deviceid]: _, ...others } = cameraBinding.bindCamera ?? {}
    this.change(others)
  }
  /** With a device goes what watched over it, and with a camera all that it watched over. */
  private forget({ deviceid }: Thing): void {
    const entries = Object.entries(cameraBinding.bindCamera ?? {})
    const others = entries.filter((pair) => !pair.includes(deviceid))
    if (others.length < entries.length) this.change(Object.fromEntries(others))
  }

  @action pressedEntry(): void {
    if (this.hasShowBindCameraRedDot) return
    this.hasShowBindCameraRedDot = true
    this.save({ hasShowBindCameraRedDot: true })
  }
  @action sawHint(): void {
    this.hasShowBindCameraMasking = true
    this.save({ hasShowBindCameraMasking: true })
  }
}
export const bindCameraStore = new BindCameraStore()
