/*
 * Fills the live view's place in the smart centre: with cameras chosen it shows their pictures,
 * otherwise a card that leads to the choice or, for a home without suitable cameras, to the
 * introduction.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { wholeHome } from '../../../things/model/wholeHome'
import { openModule } from '../core/introductions'
import { SmartCard } from '../core/SmartCard'
import { smartCenterStore } from '../core/smartCenterStore'
import { Cameras } from './Cameras'

/** The live pictures of the chosen cameras, or a card that opens the choice. */
export const LiveViewingCard = observer(function LiveViewingCard({ navigation }: { navigation: ScreenNavigation }) {
  const { cameraInfoList, supportedCameras } = smartCenterStore
  if (cameraInfoList.length)
    return (
      <Cameras
        cameras={cameraInfoList}
        navigation={navigation}
        onPress={() => navigation.navigate('LiveViewingEditScreen')}
      />
    )
  const title = I18n.t('SMART_CENTER_LIVE_CHOOSE')
  const desc = I18n.t('SMART_CENTER_MODULE_LIVE_VIEW_DESC')
  // An empty list of supported cameras counts only once wholeHome() holds; before that the user
  // goes on to the choice. The introduction is opened without a next screen, so its button is
  // disabled.
  const open = () =>
    supportedCameras.length || !wholeHome()
      ? openModule(navigation, 'LiveViewing', 'LiveViewingEditScreen')
      : navigation.navigate('FirstTimeModuleIntroScreen', { moduleType: 'LiveViewing' })
  return <SmartCard module="cameraPanel" label={`${title}, ${desc}`} title={title} desc={desc} onPress={open} />
})
