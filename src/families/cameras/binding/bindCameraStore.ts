import { action, observable, reaction, runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { cameraBinding, hasBindCamera } from '../../../things/plugins/showsBrandLogo'
import { toast } from '../../../ui/toasts/ToastUtil'

/** The id of each device's camera, by the device's id. */
type Bindings = Readonly<Record<string, string>>
/** What the phone stores for each user. */
interface Stored {
  bindCamera: Bindings
  hasShowBindCameraRedDot: boolean
  hasShowBindCameraMasking: boolean
}
const getKey = (apikey: string) => `BIND_CAMERA_${apikey}`

/** Which camera is linked to which device. Kept on this phone, separately for each user. */
class BindCameraStore {
  // Both are true until the stored values are read, so that nothing flashes up.
  /** The user has pressed the button that links a camera, on the page of some device, so that its red dot is gone. */
  @observable accessor hasShowBindCameraRedDot = true
  /** The user has seen the explanation of that button. */
  @observable accessor hasShowBindCameraMasking = true

  /** Loads the links when a user signs in, and removes those of deleted devices. Returns a function that stops this. */
  start(): () => void {
    const stops = [
      reaction(
        () => currentUserStore.apikey,
        (apikey) => void this.loadBindings(apikey),
        { fireImmediately: true },
      ),
      thingEvents.thingDeleted.listen((thing) => void this.forget(thing)),
    ]
    return () => stops.forEach((stop) => stop())
  }
  private async loadBindings(apikey: string): Promise<void> {
    runInAction(() => {
      cameraBinding.bindCamera = undefined
      this.hasShowBindCameraRedDot = true
      this.hasShowBindCameraMasking = true
    })
    if (!apikey) return
    const stored = await DataStorageUtils.get<Partial<Stored>>(getKey(apikey))
    if (apikey !== currentUserStore.apikey) return
    runInAction(() => {
      cameraBinding.bindCamera ??= stored?.bindCamera ?? {} // changes made while loading are newer
      this.hasShowBindCameraRedDot = Boolean(stored?.hasShowBindCameraRedDot)
      this.hasShowBindCameraMasking = Boolean(stored?.hasShowBindCameraMasking)
    })
  }
  /** Changes the user's record in the phone's storage. */
  private store(change: Partial<Stored>): void {
    const { apikey } = currentUserStore
    if (apikey) void DataStorageUtils.update(getKey(apikey), change)
  }
  /** Changes the links in the phone's storage, as those in memory may not be loaded yet. */
  private async changeBindings(edit: (bindings: Bindings) => Bindings): Promise<void> {
    const { apikey } = currentUserStore
    if (!apikey) return
    let bindCamera: Bindings = {}
    try {
      await DataStorageUtils.change<Partial<Stored>>(getKey(apikey), (stored) => {
        bindCamera = edit(stored?.bindCamera ?? {})
        return { ...stored, bindCamera }
      })
    } catch (error) {
      LogUtil.warn('BindCameraStore ', nameFailure(error))
      return toast('operat_fail_retry')
    }
    if (apikey === currentUserStore.apikey) runInAction(() => (cameraBinding.bindCamera = bindCamera))
  }

  hasBindCamera = hasBindCamera
  /** The camera that is linked to this device. */
  findCamera = ({ deviceid }: Thing): Thing | undefined => {
    const id = cameraBinding.bindCamera?.[deviceid]
    return id ? ThingsStore.findDeviceEntityById(id) : undefined
  }
  bind = ({ deviceid }: Thing, camera: Thing): Promise<void> =>
    this.changeBindings((bindings) => ({ ...bindings, [deviceid]: camera.deviceid }))
  unBindCamera = ({ deviceid }: Thing): Promise<void> => this.changeBindings(({ [deviceid]: _, ...others }) => others)
  /** Deletes the links of a deleted device or camera. */
  private forget = ({ deviceid }: Thing): Promise<void> =>
    this.changeBindings((bindings) =>
      Object.fromEntries(Object.entries(bindings).filter((pair) => !pair.includes(deviceid))),
    )

  /** Removes the button's red dot for good. */
  @action pressedEntry(): void {
    if (this.hasShowBindCameraRedDot) return
    this.hasShowBindCameraRedDot = true
    this.store({ hasShowBindCameraRedDot: true })
  }
  /** Removes the explanation of the button for good. */
  @action sawHint(): void {
    this.hasShowBindCameraMasking = true
    this.store({ hasShowBindCameraMasking: true })
  }
}
export const bindCameraStore = new BindCameraStore()
