/*
 * Shows the scenes of one type at a time, with a row of tabs for the types and a card for each
 * scene. The type is the user's choice or, before there is one, the type found for the belt's
 * mode. Cards share one state for which is open and which is running, and an open card holds the
 * tempo sliders. The extra "all" tab is no type: it leads to a screen of its own.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { useDetail } from '../../../../things/detail/detailScreen'
import { TabBar } from '../../../../ui/lists/TabBar'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { getSceneLook } from '../scenes/looks'
import { SceneCard } from '../scenes/SceneCard'
import { findType, getLightSceneMap } from '../scenes/sceneMap'
import { TempoSliders } from '../scenes/TempoSliders'
import { useSceneCards } from '../scenes/useSceneCards'

const all = 'all'

interface TypesProps {
  shown: string
  /** Ends the row with "all". */
  hasAll?: boolean
  onPress(type: string): void
}
/** Tabs for the types of scenes. */
export function SceneTypes({ shown, hasAll, onPress }: TypesProps) {
  const map = getLightSceneMap()
  // The tab bar works with positions and the callers with keys, so this one array translates both
  // ways and its order must match the titles. With three types, "all" is at position 3; it has no
  // entry in the map and therefore gets the fallback title.
  const types = [...Object.keys(map), ...(hasAll ? [all] : [])]
  return (
    <TabBar
      page={types.indexOf(shown)}
      tabList={types.map((type) => ({ title: map[type]?.title ?? I18n.t('SCENE_BLE_ALL') }))}
      tabsContainStyle={tabStyles.use().types}
      tabItemStyle={tabStyles.use().type}
      onPress={(page) => onPress(types[page]!)}
    />
  )
}

/** The scenes of an LED strip by type. A press starts a scene and shows its controls. */
export const LightSceneComponent = observer(function LightSceneComponent(props: {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
}) {
  const { belt } = props
  const { thing, navigation } = useDetail()
  const [chosen, show] = useState<string>() // undefined until the user chooses: the page follows the belt
  const type = chosen ?? findType(getLightSceneMap(), belt.mode)
  const { opened, running, press } = useSceneCards(belt, true)
  const openType = (next: string) => {
    // "all" must not get into the state: the map has no such key, so reading `items` for the cards
    // would throw at the next render.
    if (next !== all) return show(next)
    navigation.navigate('Rhy_Light_ActionBar_Scene_Screen', { thing, navigateTo: () => navigation.goBack() })
  }
  return (
    <>
      <SceneTypes shown={type} hasAll onPress={openType} />
      <View style={tabStyles.use().cards}>
        {Object.values(getLightSceneMap()[type]!.items).map(({ title, mode }) => (
          <SceneCard
            key={mode}
            name={title}
            look={getSceneLook(mode)}
            isRunning={mode === running}
            isOpen={opened === mode}
            onPress={() => {
              // Fixes the present type as the user's choice. Otherwise a later change of the
              // belt's mode could switch the list to another type and take the opened card away.
              show(type)
              press(mode)
            }}
          >
            <TempoSliders belt={belt} mode={mode} />
          </SceneCard>
        ))}
      </View>
    </>
  )
})

const tabStyles = createStyles(() => ({
  types: { marginHorizontal: -HorizontalSize(30), backgroundColor: 'transparent', borderColor: 'transparent' },
  type: { minHeight: 44, paddingVertical: HorizontalSize(16), paddingHorizontal: HorizontalSize(26) },
  cards: { gap: HorizontalSize(18) },
}))
