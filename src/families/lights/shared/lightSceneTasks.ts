import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { onOff } from '../../../things/kits/sceneKinds'
import type { Thing } from '../../../things/model/Thing'
import type { SceneOperation, SceneOperationClass } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'

/**
 * Switches a light on or off in a scene's action. Setting another part, such as the brightness, switches the light on. `args`
 * keeps values that no other part knows, until the light is turned off or gets a mode.
 */
class LightSwitchOperation extends OnOffSceneOperation {
  override getServerParams(): Params {
    return { ...(!this.disable && this.value === 'on' && this.args), ...super.getServerParams() }
  }
  /** Values that no part of the editor knows: the action keeps them even while this part is off. */
  override getRest(): Params | undefined {
    return this.disable ? this.args : undefined
  }
  /** Called when the user changes a part of the action: a part that is set switches the light on. */
  override onChangeOperation(key: string, value?: unknown): void {
    if (!key.endsWith('.disable') || value !== false) return
    if (this.value === 'off') this.value = 'on'
    if (key === 'mode.disable') this.args = undefined
  }
  static override createWithObject(params: Params, device: any, key = ''): SceneOperation[] {
    const { [key]: _, ...parts } = (device as Thing).sceneTemplate?.taskOperations ?? {}
    const read = Object.entries(parts as Record<string, SceneOperationClass>).flatMap(([name, Part]) =>
      Part.createWithObject(params, device, name),
    )
    const known = new Set([key, ...read.flatMap((one) => Object.keys(one.getServerParams()))])
    const args = Object.fromEntries(Object.entries(params).filter(([name]) => !known.has(name)))
    const enable = key in params
    if (!enable && !Object.keys(args).length) return []
    return [Object.assign(new this({ key, value: params[key], device, enable }), { args })]
  }
}

/** Scene actions of a light: on or off, plus the given parts. */
export const lightSceneTasks = (
  key: 'switch' | 'state',
  operations: SceneTemplate['taskOperations'] = {},
): SceneTemplate => ({
  ...onOff(key),
  taskOperations: { [key]: LightSwitchOperation, ...operations },
})
