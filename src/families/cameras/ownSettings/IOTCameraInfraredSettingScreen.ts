import { choiceScreen } from '../../../things/settings/choiceScreen'
import { readNightVision, visionModes } from './nightVision'

/** The camera's infrared light for the dark. */
export default choiceScreen({
  title: 'INFRARED_NIGHT_VISION_MODE',
  note: 'INFRARED_NOTE',
  choices: visionModes,
  picked: readNightVision,
  toParams: (infraredSetting) => ({ infraredSetting }),
})
