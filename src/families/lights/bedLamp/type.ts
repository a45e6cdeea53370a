/*
 * Defines the bed lamp's device type. The limits under `protocol` are what the lamp's
 * `getMinValue` and `getMaxValue` read, and `modeStr` gives scene actions the names of modes.
 */
import { I18n } from '../../../core/texts/I18n'
import { reuse } from '../../../things/templates/creators'
import { later } from '../../../things/templates/later'
import { lightType } from '../shared/lightType'
import { BED_LAMP_PROTOCOL } from './BED_LAMP_PROTOCOL'
import { bedLampScenes, MODE_NIGHT, MODE_PARTY } from './bedLampScenes'

/** Returns the name of a mode. */
const modeStr = (mode: number): string | undefined => {
  // An unknown number gives undefined, so that the caller picks the fallback: the picker shows the
  // number, the description stays empty.
  const scene = bedLampScenes.find(({ key }) => key === mode)
  return scene && I18n.t(scene.title)
}

export default lightType({
  uiid: 42,
  name: 'Bed lamp',
  lamp: 'bed',
  page: 'Uiid42_Bed_LAMP_DetailScreen',
  protocol: {
    creator: reuse(BED_LAMP_PROTOCOL),
    minValue: { bright: 10, mode: MODE_NIGHT },
    maxValue: { bright: 100, mode: MODE_PARTY },
  },
  scenes: later(async () => (await import('./scenes')).bedLampTasks),
  more: { uiTemplate: { modeStr } },
})
