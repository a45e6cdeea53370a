import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Page, useHeader } from '../../../../ui/page/Page'
import { useBelt } from '../scenes/useBelt'
import { RhythmPicker } from './MusicTab'

/** Chooses how an older LED strip follows music. Newer ones have this on a tab of their page. */
export const RhythmModeScreen = observer(function RhythmMode(props: ScreenProps<'RhythmModeScreen'>) {
  const belt = useBelt(props)
  useHeader(props.navigation, I18n.t('MUSIC_VISUALIZER'))
  return belt ? (
    <Page>
      <RhythmPicker belt={belt} />
    </Page>
  ) : null
})
