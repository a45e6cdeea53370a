import { stateOf } from '../../../things/protocol/stateOf'
import {
  type OnChangeOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { OpenOrCloseOperation } from '../shared/OpenOrCloseOperation'
import { DoorKey, ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'

/** Opens or closes a door that never reports its state. */
class BleRemoteSwitchOperation extends OpenOrCloseOperation {
  static readonly ACTION_SWITCH_KEY = 'switch'
  /** The params that the action sets, with their possible values. */
  static readonly ACTION_PARAMS: Params = { switch: ['on', 'off'] }

  constructor({ value = 'on', ...props }: SceneOperationProps) {
    super({ ...props, value })
  }
  private get state(): ROLLING_DOOR_REMOTE_PROTOCOL | undefined {
    return stateOf(this.device, ROLLING_DOOR_REMOTE_PROTOCOL)
  }
  /** The key of the door's remote that the action presses. */
  getCommandType(): DoorKey {
    return this.value === 'on' ? DoorKey.open : DoorKey.close
  }
  override verify(): Verified {
    return this.value === 'on' || this.value === 'off' ? verified : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
  }
  /** What the phone sends when it runs the action itself. */
  override getSendOperationParams(): Params {
    return this.disable ? {} : (this.state?.toggleIndex(this.getCommandType()) ?? {})
  }
  /** The action for the phone's voice shortcuts. */
  override getSiriObj(): Params {
    return { ...this.state?.siriToggleIndex(this.getCommandType()), protocolType: 'qj' }
  }
  /**
   * Called when another part of the same action has changed. Once that part is switched on, this one opens the door.
   */
  override onChangeOperation(key: string, value?: unknown): void {
    if (key.includes('.disable') && value === false) this.value = 'on'
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
}

const openOrClose = { [BleRemoteSwitchOperation.ACTION_SWITCH_KEY]: BleRemoteSwitchOperation }
/** Scenes can open and close the door, and start when it is opened or closed. */
export const doorScenes: SceneTemplate = { conditionOperations: openOrClose, taskOperations: openOrClose }
