/*
 * Lists the built-in scenes as cards with tempo sliders and, except for groups, lets the user
 * switch to the composed ones. Which list is shown follows the belt's mode until the user picks
 * one on the bar. Editing a composed scene opens a separate screen, which gets the scene's index
 * and its data.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { useDetail } from '../../../../things/detail/detailScreen'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { getSceneLook } from '../scenes/looks'
import { OwnScenes } from '../scenes/OwnScenes'
import { SceneCard } from '../scenes/SceneCard'
import { getRecommendedScenes, lastRecommended, otherMode } from '../scenes/sceneMap'
import { TempoSliders } from '../scenes/TempoSliders'
import { useSceneCards } from '../scenes/useSceneCards'

const recommended = 'recommendScene'
const own = 'customScene'

interface Props {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
}

/** The built-in scenes that older LED strips offer. */
const Recommended = observer(function Recommended({ belt }: Props) {
  // -1 stands for nothing running. The card for `otherMode` covers every mode above it too:
  // `Math.min(running, otherMode)` turns each of them into `otherMode`, so that card is marked,
  // and `Math.max` gives it the look of the mode that really runs. It can't be pressed, as it
  // doesn't name one certain scene.
  const { opened, running = -1, press } = useSceneCards(belt, false)
  return (
    <View style={tabStyles.use().cards}>
      {getRecommendedScenes().map(({ text, mode }) => (
        <SceneCard
          key={mode}
          name={text}
          look={getSceneLook(mode > lastRecommended ? Math.max(belt.mode, mode) : mode)}
          isRunning={mode === Math.min(running, otherMode)}
          isOpen={opened === mode}
          onPress={mode === otherMode ? undefined : () => press(mode)}
        >
          <TempoSliders belt={belt} mode={mode} hasBright />
        </SceneCard>
      ))}
    </View>
  )
})

/** An LED strip's built-in scenes, and scenes that users have composed. Groups have no composed ones. */
export const LightBeltRecommendDiySceneTab = observer(function LightBeltRecommendDiySceneTab({ belt }: Props) {
  const { thing, navigation } = useDetail()
  const [chosen, show] = useState<string>() // undefined until the user chooses: the page follows the belt
  const list = chosen ?? (belt.mode === beltModes.own ? own : recommended)
  // Groups get the built-in list without the bar. This return has to stay below the hooks, which
  // React needs to be called in the same order at each render.
  if (thing.groupThing) return <Recommended belt={belt} />
  // For an index without a scene, such as one equal to the list's length, the screen gets an item
  // whose mode is -1.
  const editScene = (sceneIndex: number) =>
    navigation.push('DIYSceneScreen', { thing, sceneIndex, item: belt.diySceneMode[sceneIndex] ?? { mode: -1 } })
  return (
    <>
      <ChoiceBar
        label={I18n.t('RGB_SCENARIO')}
        value={list}
        choices={[
          { value: recommended, text: I18n.t('COMMEND_SCENE') },
          { value: own, text: I18n.t('DIY_SCENE') },
        ]}
        onPress={(next) => show(next)}
      />
      {list === own ? <OwnScenes belt={belt} onEdit={editScene} /> : <Recommended belt={belt} />}
    </>
  )
})

const tabStyles = createStyles(() => ({ cards: { gap: HorizontalSize(18) } }))
