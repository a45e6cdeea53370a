/*
 * Shows a short explanation with one or two buttons below it. One copies a text to the clipboard
 * and confirms this with a toast; the other opens a web guide, whose address depends on whether
 * the app is in simplified Chinese.
 */
import { getCameraGuide } from '../../../core/config/cameras'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { PhoneModule } from '../../../native/services'
import { Cctv } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { CameraThingUtils } from './CameraThingUtils'

const browserPage = 'SystemBrowserScreen'

/** Explains how an old phone can serve as a camera, for homes without one. */
export default function BindCameraGuidScreen({ navigation }: ScreenProps<'BindCameraGuidScreen'>) {
  const uri = getCameraGuide(CameraThingUtils.isZhHans())
  const openWebPage = () => navigation.push(browserPage, { webUrl: { uri }, title: I18n.t('SWITCH_CAREFREE_GO') })
  const copy = () => {
    PhoneModule.setClipboard(I18n.t('ORVANE_IOT_CAMERA'))
    toast('ORVANE_IOT_CAMERA_COPY_SUCCESSFUL')
  }
  // The guide needs both an address and a registered browser page; without either, its button is
  // left out.
  const hasGuide = uri && hasRoute(browserPage)
  // Copying is the quiet second choice beside the guide, but becomes the main button when it
  // stands alone.
  const Copy = hasGuide ? QuietButton : MainButton
  return (
    <Page
      navigation={navigation}
      title=""
      bottom={
        <>
          {hasGuide && <MainButton name={I18n.t('SWITCH_CAREFREE_GO')} onPress={openWebPage} />}
          <Copy name={I18n.t('ORVANE_IOT_CAMERA_COPY')} onPress={copy} />
        </>
      }
    >
      <EmptyState icon={Cctv} title={I18n.t('BIND_CAMERA_GUIDE_TITLE')} desc={I18n.t('BIND_CAMERA_GUIDE_NOTE')} />
    </Page>
  )
}
