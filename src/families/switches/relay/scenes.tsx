/*
 * Defines what scenes can do with a relay: switch its channels or run the electric operation.
 * `relayScenes` maps each action's key to the class that handles it. `RelayChannelTask` checks the
 * relay's mode anew in each method, as the mode may change after a scene was made.
 */
import type { ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { MultiChannelSwitchTask } from '../../../things/kits/channelSwitch/MultiChannelSwitchTask'
import { HBKN_M8_PROTOCOL, isSwitch, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { M8SceneElectricOperation } from '../../../things/kits/relay/M8SceneElectricOperation'
import { channels } from '../../../things/kits/sceneKinds'
import { stateOf } from '../../../things/protocol/stateOf'
import { type OnChangeOperation, VERIFY_CODE, type Verified } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { Gauge } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'

/** Channels exist only while the relay works as two switches. An action for them is invalid in other modes. */
class RelayChannelTask extends MultiChannelSwitchTask {
  /**
   * Outside switch mode the inherited checks are skipped, and the error carries the same message
   * that `getDesc` shows.
   */
  override verify(): Verified {
    if (isSwitch(this.device)) return super.verify()
    return { error: VERIFY_CODE.DUAL_M8_MODE_ERROR, msg: this.getDesc() }
  }
  override getDesc(): string {
    return isSwitch(this.device) ? super.getDesc() : I18n.t('M8_CHANGE_MODE_SCENE_ALERT')
  }
  /**
   * Outside switch mode the params are empty, so the action carries no channel commands.
   */
  override getServerParams(): Params {
    return isSwitch(this.device) ? super.getServerParams() : {}
  }
  /**
   * A motor gets the message in place of the picker. In any other mode that isn't two switches the
   * result is false, which React renders as nothing.
   */
  override renderTaskPicker(onChange?: OnChangeOperation): ReactNode {
    const isMotor = stateOf(this.device, HBKN_M8_PROTOCOL)?.WORK_MODE === WorkMode.asMotor
    if (isMotor) return <EmptyState icon={Gauge} title={this.getDesc()} />
    return isSwitch(this.device) && super.renderTaskPicker(onChange)
  }
}

/**
 * The keys are read from the classes, so the map below can't drift from the keys they use.
 */
const { ACTION_SWITCHES_KEY } = RelayChannelTask
const { ACTION_ELECTRIC_KEY } = M8SceneElectricOperation
/** A scene can switch the channels, while the relay works as two switches. */
export const relayScenes: SceneTemplate = {
  ...channels,
  taskOperations: { [ACTION_SWITCHES_KEY]: RelayChannelTask, [ACTION_ELECTRIC_KEY]: M8SceneElectricOperation },
  getSupportScene: isSwitch,
}
