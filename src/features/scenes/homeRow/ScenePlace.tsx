import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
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
  const hasScenes = lastScenes.isIn(homeId)
  const [isOpen, setOpen] = useState(hasScenes)
  useEffect(() => {
    const follow = () => setOpen(hasScenes)
    if (!navigation.isFocused()) follow()
    return navigation.addListener('blur', follow)
  }, [navigation, hasScenes])
  return (
    <View style={isOpen && getStyle()}>
      <HomeSceneRow isOpen={isOpen} />
    </View>
  )
})

/**
 * Keeps the place of the scenes above the devices. It comes and goes only while nobody looks: somebody may be about to
 * press a switch below.
 */
export const ScenePlace = observer(function ScenePlace({ navigation }: Props) {
  const { id } = homeStore.currentHome
  return lastScenes.isRead && <Place key={id} homeId={id} navigation={navigation} />
})
