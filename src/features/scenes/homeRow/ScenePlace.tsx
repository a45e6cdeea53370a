import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { settingStore } from '../../../core/session/SettingStore'
import { homeStore } from '../../../things/model/HomeStore'
import { lastScenes } from '../../../things/scenes/lastScenes'
import { laterView } from '../../../ui/later'

const HomeSceneRow = laterView(async () => (await import('./HomeSceneRow')).default)
export const cardHeight = 52
const getStyle = () => ({ minHeight: cardHeight + HorizontalSize(20) })

interface Props {
  navigation: ScreenNavigation
}

const Place = observer(function Place({ navigation, homeId }: Props & { homeId?: string }) {
  const hasScenes = lastScenes.hasScenesOf(homeId)
  const [isOpen, setOpen] = useState(hasScenes)
  useEffect(() => {
    const follow = () => setOpen(hasScenes)
    const isReadingGuide = !settingStore.showHomeGuide5_0
    if (isReadingGuide || !navigation.isFocused()) follow()
    return navigation.addListener('blur', follow)
  }, [navigation, hasScenes])
  return (
    <View style={isOpen && getStyle()}>
      <HomeSceneRow isOpen={isOpen} />
    </View>
  )
})

/**
 * Reserves the space for the scenes above the devices. It appears and disappears only while the tab isn't in front, so that
 * the switches below don't move under the user's finger. New users read the guide first, so they get it at once.
 */
export const ScenePlace = observer(function ScenePlace({ navigation }: Props) {
  const { id } = homeStore.currentHome
  return lastScenes.isRead && <Place key={id} homeId={id} navigation={navigation} />
})
