/*
 * Provides the scene action that opens or closes a door, registered under `switch` for conditions
 * and tasks alike. Its value, `on` or `off`, is turned into a door key, and the door's protocol
 * builds the key press from that, for sending or for a voice shortcut.
 */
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
  static readonly ACTION_PARAMS: Params = { switch: ['on', 'off'] }

  /**
   * The default fills in only an undefined value; a null is handed on as it is.
   */
  constructor({ value = 'on', ...props }: SceneOperationProps) {
    super({ ...props, value })
  }
  private get state(): ROLLING_DOOR_REMOTE_PROTOCOL | undefined {
    return stateOf(this.device, ROLLING_DOOR_REMOTE_PROTOCOL)
  }
  getCommandType(): DoorKey {
    // Whatever isn't `on` counts as "close", even null, so `verify` has to reject other values
    // first.
    return this.value === 'on' ? DoorKey.open : DoorKey.close
  }
  override verify(): Verified {
    return this.value === 'on' || this.value === 'off' ? verified : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
  }
  /** What the phone sends when it runs the action itself. */
  override getSendOperationParams(): Params {
    // Gives empty params if this part is disabled or the device has no such protocol.
    return this.disable ? {} : (this.state?.toggleIndex(this.getCommandType()) ?? {})
  }
  /**
   * Without a protocol the spread adds nothing, and only `protocolType` remains.
   */
  override getSiriObj(): Params {
    return { ...this.state?.siriToggleIndex(this.getCommandType()), protocolType: 'qj' }
  }
  /** Once another part of the action is switched on, this one opens the door. */
  override onChangeOperation(key: string, value?: unknown): void {
    // Only an exact `false` counts, and it replaces an `off` chosen earlier.
    if (key.includes('.disable') && value === false) this.value = 'on'
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
}

const openOrClose = { [BleRemoteSwitchOperation.ACTION_SWITCH_KEY]: BleRemoteSwitchOperation }
export const doorScenes: SceneTemplate = { conditionOperations: openOrClose, taskOperations: openOrClose }
