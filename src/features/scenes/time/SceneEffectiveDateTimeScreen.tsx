import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { EffectiveTimeRows } from '../../../things/scenes/EffectiveTimeRows'
import { DangerButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { useEffectiveTime } from './useEffectiveTime'

/** Sets in which hours a scene is active, without the sun: for devices that store these hours themselves. */
export default observer(function SceneEffectiveDateTimeScreen(props: ScreenProps<'SceneEffectiveDateTimeScreen'>) {
  const { window, page, crossDay, askDelete } = useEffectiveTime(props)
  return (
    <Page {...page} bottom={askDelete && <DangerButton name={I18n.t('delete')} onPress={askDelete} />}>
      <EffectiveTimeRows window={window} crossDay={crossDay} />
    </Page>
  )
})
