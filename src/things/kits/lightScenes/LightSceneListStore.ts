import { observableRef, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../model/Thing'
import { findCurrent } from '../../model/useCurrentThing'
import type { Params } from '../../templates/template'
import { inSlots, type StoredLight } from './slots'

/** The lights that a device keeps for its remotes, as a page shows them. */
export class LightSceneListStore {
  /** What the page was opened with counts until something is saved. */
  @observableRef private accessor given: readonly StoredLight[] | undefined

  constructor(
    private readonly opened: Thing,
    /** The channel that they are for. */
    readonly originFlag = 0,
    lightScenes?: readonly StoredLight[],
  ) {
    this.given = lightScenes
  }
  /** Somebody else may fill a slot while the page is open. */
  get lightScenes(): readonly StoredLight[] {
    return inSlots(this.given ?? this.read())
  }
  get thing(): Thing {
    return findCurrent(this.opened) ?? this.opened
  }
  private read(): readonly StoredLight[] {
    const { protocol, tags } = this.thing
    return protocol['getCompatibleLightScenes']?.(this.originFlag) ?? (tags as Params)['lightScenes'] ?? []
  }

  /** True when the device has them. One that only hears can't say so, and isn't asked. */
  readonly saveLightScenes = async (params: Params): Promise<boolean> => {
    const { thing } = this
    const { saveToTags = false, onlyBleRemote } = thing.template.lightSceneTemplate ?? {}
    if (thing.protocol['advertising'] && !onlyBleRemote) {
      LogUtil.info('save with advertising')
      ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
      return false
    }
    await LoadingUtil.loading()
    const result = await OperatorUtils.handle(thing, params).catch((error: Error): Result => {
      LogUtil.error('request fail ', error.message)
      return { error: -1 }
    })
    LoadingUtil.hiddenLoading()
    OperatorUtils.intereptorRespnose(result)
    if (result.error !== 0) return false
    if (!onlyBleRemote || saveToTags) runInAction(() => (this.given = undefined))
    return true
  }
}
