import { choiceScreen } from '../../../things/settings/choiceScreen'
import { readNightVision, visionModes } from './nightVision'

/** Whether the camera lights the dark, which only it can see. */
export default choiceScreen({
  title: 'INFRARED_NIGHT_VISION_MODE',
  note: 'INFRARED_NOTE',
  choices: visionModes,
  picked: readNightVision,
  toParams: (infraredSetting) => ({ infraredSetting }),
})
