import { observableRef, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { isExpected } from '../../../core/util/isExpected'
import { toast } from '../../../ui/toasts/ToastUtil'
import { awaitChange } from '../../changes/awaitChange'
import { inTurn } from '../../changes/changeRecord'
import { readParams } from '../../changes/ofThing'
import type { Thing } from '../../model/Thing'
import { findCurrent } from '../../model/useCurrentThing'
import type { Params } from '../../templates/template'
import { readStoredLights, type StoredLight } from './slots'

/** Reads and saves the light settings that a device keeps for its remotes. */
export class LightSceneListStore {
  /** The list that the page was opened with; it is shown until the user saves something. */
  @observableRef private accessor given: readonly StoredLight[] | undefined

  constructor(
    private readonly opened: Thing,
    /** The channel to which the lights belong. */
    readonly originFlag = 0,
    lightScenes?: readonly StoredLight[],
  ) {
    this.given = lightScenes
  }
  /** The present list, also with what another phone saves while the page is open. */
  get lightScenes(): readonly StoredLight[] {
    return readStoredLights(this.given ?? this.read())
  }
  get thing(): Thing {
    return findCurrent(this.opened) ?? this.opened
  }
  /** The list as the device or the cloud has reported it. */
  private read(): readonly StoredLight[] {
    const { protocol, tags } = this.thing
    return protocol.getCompatibleLightScenes?.(this.originFlag) ?? (tags as Params)['lightScenes'] ?? []
  }

  /**
   * Saves the list in the device; true when the device has accepted it. The device takes the list only as a whole, so `own`,
   * the new light in it, is put into the newest list. Fails at once if the device can't answer now.
   */
  readonly saveLightScenes = async (params: Params, own?: StoredLight): Promise<boolean> => {
    const { thing } = this
    const { onlyBleRemote } = thing.template.lightSceneTemplate ?? {}
    if (thing.protocol.advertising && !onlyBleRemote) {
      LogUtil.info('save with advertising')
      toast('OPERATE_FAIL')
      return false
    }
    return awaitChange(this.store(params, own))
  }
  /** Sends the list. Once the device has accepted it, the stored list is shown. */
  private async store(params: Params, own?: StoredLight): Promise<boolean> {
    const { saveToTags = false, onlyBleRemote } = this.thing.template.lightSceneTemplate ?? {}
    const result = await this.write(params, own).catch((error: Error): Result => {
      LogUtil.error('request fail ', error.message)
      return { error: -1 }
    })
    OperatorUtils.intereptorRespnose(result)
    if (result.error !== 0) return false
    if (!onlyBleRemote || saveToTags) runInAction(() => (this.given = undefined))
    return true
  }
  /** Sends the command. With `own` that is the newest list on the device, with this light in it. */
  private write(params: Params, own?: StoredLight): Promise<Result> {
    const { thing, originFlag } = this
    if (!own) return OperatorUtils.handle(thing, params)
    const { index, ...light } = own
    const pressedAt = Date.now()
    return inTurn(`lights of ${thing.deviceid}`, async () => {
      await readParams(thing, Object.keys(params))
      if (!isExpected(pressedAt)) return WsErrors.ERROR_TIMOUT
      return OperatorUtils.handle(thing, this.thing.protocol.getLightScenes!(index, light, originFlag))
    })
  }
}
