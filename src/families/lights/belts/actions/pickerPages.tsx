import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { readNumber } from '../../../../core/util/outside'
import { isSame } from '../../../../things/changes/mergeEdits'
import type { Thing } from '../../../../things/model/Thing'
import { stateOf } from '../../../../things/protocol/stateOf'
import type { Params } from '../../../../things/templates/template'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { Page, useHeader } from '../../../../ui/page/Page'
import { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { toTempo } from '../protocol/state'
import { LevelSlider } from '../../shared/LevelSlider'
import { getSceneLook } from '../scenes/looks'
import { OwnSceneTile } from '../scenes/OwnSceneTile'
import { SceneCard } from '../scenes/SceneCard'
import { type ClassicScene, findType, getLightSceneMap, getRecommendedScenes, otherMode } from '../scenes/sceneMap'
import { SceneTypes } from '../tabbed/SceneMapTab'

/** Params of a page that chooses a scene for an action. */
export interface PickerParams {
  value: Params
  callBack(value: Params): void
  /** The LED strip whose own scenes are offered. */
  thing?: Thing
  /** Nothing is chosen yet: "Save" also accepts the proposed value. */
  isNew?: boolean
}

// Pages on which a scene's action gets its effect. Nothing is sent to the LED strip.

/**
 * The chosen value, and a "Save" button that hands it to `callBack`. The page closes first, because the callback may open
 * another one.
 */
function useChoice<T>({ navigation, route }: ScreenProps, title: TextKey, first: T, toValue: (chosen: T) => Params) {
  const { value, callBack, isNew } = route.params as PickerParams
  const [chosen, choose] = useState(first)
  const save = () => {
    navigation.goBack()
    callBack(toValue(chosen))
  }
  const isChanged = !isSame(toValue(chosen), value) || (isNew ? undefined : false)
  useHeader(navigation, I18n.t(title), I18n.t('SAVE'), save, isChanged)
  return [chosen, choose] as const
}

/** The values of a scene that the action sets; the others stay as the LED strip has them. */
interface Tempo {
  mode: number
  speed?: number | undefined
  bright?: number | undefined
}
/** Reads speed and brightness of any mode, such as "speed06". If there are several, the last one counts. */
function readTempo(value: Params): Tempo {
  const findLevel = (name: string) => readNumber(Object.entries(value).findLast(([key]) => key.startsWith(name))?.[1])
  return { mode: value['mode'], speed: findLevel('speed'), bright: findLevel('bright') }
}
const defaultLevel = 50
const writeTempo = ({ mode, speed, bright }: Tempo): Params => ({ mode, ...toTempo(mode, speed, bright) })

interface CardsProps {
  scenes: readonly ClassicScene[]
  chosen: Tempo
  /** Values for the sliders: the action's, or else the LED strip's own. */
  shown: { speed: number; bright: number }
  onChoose(tempo: Tempo): void
}
/** The scenes as cards; the chosen one is open and has sliders. */
const Cards = ({ scenes, chosen, shown, onChoose }: CardsProps) => (
  <View style={pageStyles.use().cards}>
    {scenes.map(({ text, mode }) => (
      <SceneCard
        key={mode}
        name={text}
        look={getSceneLook(mode)}
        isRunning={mode === chosen.mode}
        isOpen={mode === chosen.mode}
        onPress={() =>
          mode !== chosen.mode &&
          onChoose({ mode, speed: chosen.speed ?? defaultLevel, bright: chosen.bright ?? defaultLevel })
        }
      >
        <LevelSlider label="CHANGE_SPEED" value={shown.speed} onChange={(speed) => onChoose({ ...chosen, speed })} />
        <LevelSlider label="BRIGHTNESS" value={shown.bright} onChange={(bright) => onChoose({ ...chosen, bright })} />
      </SceneCard>
    ))}
  </View>
)

/** The chosen scene with its speed and brightness. An action that the user hasn't changed is saved as it was. */
function useTempo(props: ScreenProps) {
  const { value, thing } = props.route.params as PickerParams
  const belt = stateOf(thing, RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL)
  const [picked, choose] = useChoice<Tempo | undefined>(props, 'RGB_SCENARIO', undefined, (tempo) =>
    tempo ? writeTempo(tempo) : value,
  )
  const chosen = picked ?? readTempo(value)
  const own = belt?.getCurrentSpeedAndIndexByMode(chosen.mode)
  const shown = {
    speed: chosen.speed ?? own?.speed ?? defaultLevel,
    bright: chosen.bright ?? own?.bright ?? defaultLevel,
  }
  return { chosen, shown, onChoose: choose }
}

/** The page that chooses one of the LED strip's scenes from a single list. */
export function LightBeltModePickerPage(props: ScreenProps) {
  const tempo = useTempo(props)
  const scenes = getRecommendedScenes().filter(({ mode }) => mode !== otherMode)
  return (
    <Page>
      <Cards {...tempo} scenes={scenes} />
    </Page>
  )
}

/** The page that chooses one of the LED strip's scenes, sorted by type. */
export function LightSceneMapPickerPage(props: ScreenProps) {
  const tempo = useTempo(props)
  const map = getLightSceneMap()
  const [type, show] = useState(() => findType(map, tempo.chosen.mode))
  const scenes = Object.values(map[type]!.items).map(({ title, mode }) => ({ text: title, mode }))
  return (
    <Page>
      <SceneTypes shown={type} onPress={show} />
      <Cards {...tempo} scenes={scenes} />
    </Page>
  )
}

/** The page that chooses one of the scenes that the user has composed. */
export const ColorMoreScenePickerComponentPage = observer(function OwnScenePickerPage(props: ScreenProps) {
  const { value, thing } = props.route.params as PickerParams
  const [chosen, choose] = useChoice(props, 'DIY_JIANBIAN', value, (params) => params)
  const belt = stateOf(thing, RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL)
  const { data = [] } = belt?.getCustomizeAllScene() ?? {}
  const styles = pageStyles.use()
  const isChosen = (params: Params) =>
    ['diyMode', 'diySpeed', 'diyBright', 'diyRGB'].every(
      (key) => JSON.stringify(params[key]) === JSON.stringify(chosen[key]),
    )
  if (!belt || !data.length) return <EmptyState drawing="noScenes" desc={I18n.t('NO_OWN_SCENES')} />
  return (
    <Page>
      <View style={styles.tiles}>
        {data.map((scene, index) => {
          const params: Params = { ...belt.getDIYSceneMode(index).data, name: scene.name }
          return <OwnSceneTile key={index} scene={scene} isRunning={isChosen(params)} onPress={() => choose(params)} />
        })}
      </View>
    </Page>
  )
})

const pageStyles = createStyles(() => ({
  cards: { gap: HorizontalSize(18) },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(18) },
}))
