/*
 * Builds both template parts from the same `rows`, so the text for a stored expression and the
 * picker's list agree; the picker's module is imported dynamically.
 */
import { I18n } from '../../../core/texts/I18n'
import { laterView } from '../../templates/later'
import type { DeviceSceneTemplate } from '../../templates/template'
import type { CameraEvent } from './states'

const SensorTriggerComponent = laterView(async () => (await import('./SensorTriggerComponent')).SensorTriggerComponent)

/** The template fields with which a camera can record at events of this sensor. */
export const cameraTriggers = (rows: readonly CameraEvent[]): DeviceSceneTemplate => ({
  deviceFeatureSceneTrigger: {
    deviceSceneTriggerProtocol: {
      // The match is exact; an expression that none of the rows has gives an empty text.
      getTriggerDesc(expression) {
        const row = rows.find(({ serverStr }) => serverStr === expression)
        return row ? I18n.t(row.desc) : ''
      },
    },
    deviceSceneTriggerComp: (_device, trigger, callBack) => <SensorTriggerComponent {...{ rows, trigger, callBack }} />,
  },
  supportCameraEvent: true,
})
