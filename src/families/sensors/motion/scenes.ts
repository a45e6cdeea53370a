/*
 * Offers movement as a condition that starts a scene, writes it as an expression and recognises it
 * again when a saved scene is read.
 */
import { I18n } from '../../../core/texts/I18n'
import { stateCondition } from '../../../things/kits/readings/stateConditions'
import type { Thing } from '../../../things/model/Thing'
import { readTerms, type SceneOperation, type SceneOperationClass } from '../../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../../things/templates/template'

const key = 'motion'

/** Starts a scene on movement, while the sensor is armed. */
class WifiMotionOperation extends stateCondition<number>('SENSOR_MOVEMENT', [[1, 'WIFI_MOTION_MOVE_AROUND']]) {
  override getServerStr(): string {
    // Both terms must hold, so movement noticed while `defense` isn't 1 starts nothing.
    return this.disable ? '' : `update.params.${key}==1&&update.params.defense==1`
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t('WIFI_MOTION_MOVE_AROUND')
  }
  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    // Only the term on `motion` decides. An expression without `defense` is recognised too, and
    // `Number` makes the text "1" match as well.
    const isMeant = readTerms(expression).some((term) => term.key === key && Number(term.value) === 1)
    return isMeant ? [new this({ key, value: 1, device, enable: true })] : []
  }
}
/** A scene can start on movement. */
export const motionScenes: SceneTemplate = { conditionOperations: { [key]: WifiMotionOperation } }
