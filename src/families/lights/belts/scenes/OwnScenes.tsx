import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { AddSceneTile, OwnSceneTile } from './OwnSceneTile'
import { getSceneId, mostOwnScenes } from './ownScene'
import { startOwnScene } from './startOwnScene'

interface Props {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
  /** Opens the editor; -1 for a new scene. */
  onEdit(index: number): void
}

/** The scenes that the user has composed. */
export const OwnScenes = observer(function OwnScenes({ belt, onEdit }: Props) {
  const { data } = belt.getCustomizeAllScene()
  const playing = belt.isOn() && belt.mode === beltModes.own ? belt.currentDiyModeId : undefined
  return (
    <View style={gridStyles.use().grid}>
      {data.map((scene, index) => {
        const id = getSceneId(scene, index)
        return (
          <OwnSceneTile
            key={id}
            scene={scene}
            isRunning={playing === id}
            onPress={() => void startOwnScene(belt, index)}
            onEdit={() => onEdit(index)}
          />
        )
      })}
      {data.length < mostOwnScenes && <AddSceneTile onPress={() => onEdit(-1)} />}
    </View>
  )
})

const gridStyles = createStyles(() => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(18) },
}))
