import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { CameraPicture } from '../../../things/templates/pictures'
import { MainButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { Steps } from '../../../ui/page/Steps'
import { PageHead } from '../PageHead'

/** The texts of a page that explains how to prepare a camera, and the page that follows. */
interface Introduction {
  title: TextKey
  heading: TextKey
  steps: readonly TextKey[]
  next: readonly [name: string, params?: object]
}
const createIntroduction = ({ title, heading, steps, next }: Introduction) =>
  function CameraIntroduction({ navigation }: ScreenProps) {
    return (
      <Page
        navigation={navigation}
        title={I18n.t(title)}
        bottom={<MainButton name={I18n.t('NEXT_STEP')} onPress={() => navigation.navigate(...next)} />}
      >
        <PageHead picture={<CameraPicture size={HorizontalSize(240)} on />} title={I18n.t(heading)} />
        <Steps steps={steps.map((step) => I18n.t(step))} />
      </Page>
    )
  }

/** Explains how to prepare a camera that gets the home Wi-Fi as sound. */
export const IotVoicePairIntroduceScreen = createIntroduction({
  title: 'VOICE_PAIR_TITLE',
  heading: 'CAMERA_VOICE_HEADING',
  steps: ['CAMERA_VOICE_RESET', 'CAMERA_VOICE_SAYS', 'CAMERA_VOICE_LOUD'],
  next: ['ChooseWifiScreen', { pairType: PAIR_TYPE.IOT_PAIR.VOICE }],
})
/** Explains how to prepare a camera that is added by its id. */
export const IotManualPairIntroduceScreen = createIntroduction({
  title: 'MANUAL_ADD_TITLE',
  heading: 'MANUAL_ADD_DESC',
  steps: ['CAMERA_MANUAL_CABLE', 'CAMERA_MANUAL_LABEL'],
  next: ['IotManualInputScreen'],
})
