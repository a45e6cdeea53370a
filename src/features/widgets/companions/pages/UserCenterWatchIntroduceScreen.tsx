/*
 * Leads from a picture of the watch to its two lists, with the current number of entries on each
 * row. The page observes both lists, so the numbers follow what the user saves on the page behind
 * a row.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { watchScenes } from '../watchScenes'
import { watchThings } from '../watchThings'
import { WatchPicture } from './WatchPicture'

type Props = ScreenProps<'UserCenterWatchIntroduceScreen'>

/** Shows the user's watch, with rows that open its lists of devices and of scenes. */
export default observer(function UserCenterWatchIntroduceScreen({ navigation }: Props) {
  // Only the devices are loaded here; the row of scenes has no number while `watchScenes.shown` is
  // undefined. `void` keeps the promise from being returned, as React would take it for a cleanup
  // function.
  useEffect(() => void watchThings.load(), [])
  const open = (type: 'thing' | 'scene') => () => navigation.navigate('UserCenterWatchShowScreen', { type })
  return (
    <Page navigation={navigation} title="Watch">
      <WatchPicture />
      <Group note={I18n.t('WATCH_NOTE')}>
        <Row name={I18n.t('WARCH_ORVANE_THING_TITLE')} value={watchThings.shown.length} onPress={open('thing')} />
        <Row name={I18n.t('WARCH_ORVANE_SCENE_TITLE')} value={watchScenes.shown?.length} onPress={open('scene')} />
      </Group>
    </Page>
  )
})
