/*
 * Shows the user's own scenes as a grid, starts one when its tile is pressed and opens the editor
 * for the others' pencils or a new scene. As an observer it redraws when the belt's observable
 * state changes.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { useAsked } from '../../../../things/command/useAsked'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { AddSceneTile, OwnSceneTile } from './OwnSceneTile'
import { maxOwnScenes } from './ownScene'
import { startOwnScene } from './startScene'

interface Props {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
  /** Opens the editor; -1 for a new scene. */
  onEdit(index: number): void
}

/** The scenes that the user has composed for an LED strip. */
export const OwnScenes = observer(function OwnScenes({ belt, onEdit }: Props) {
  // The list is cut at `maxOwnScenes` from its end, so an index in it is also valid in the belt's
  // full list.
  const { data } = belt.getCustomizeAllScene()
  const [asked, ask] = useAsked<number>()
  // A scene that was just asked for is marked before the belt's own report; otherwise the reported
  // one counts.
  const running = asked ?? belt.runningScene?.id
  // Pressing the scene that is already asked for does nothing, so it isn't sent twice.
  const start = (id: number) => void (id !== asked && ask(id, startOwnScene(belt, id)))
  return (
    <View style={gridStyles.use().grid}>
      {data.map((scene, index) => (
        <OwnSceneTile
          key={scene.id}
          scene={scene}
          isRunning={scene.id === running}
          onPress={() => start(scene.id)}
          onEdit={() => onEdit(index)}
        />
      ))}
      {data.length < maxOwnScenes && <AddSceneTile onPress={() => onEdit(-1)} />}
    </View>
  )
})

const gridStyles = createStyles(() => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(18) },
}))
