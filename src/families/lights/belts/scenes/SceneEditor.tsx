import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { awaitChange } from '../../../../things/changes/awaitChange'
import { useDraft } from '../../../../things/changes/Draft'
import { entryOf } from '../../../../things/changes/stored'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import type { Thing } from '../../../../things/model/Thing'
import { closePage } from '../../../../ui/page/leaving'
import { DIYColorListComponent } from '../../../../ui/colour/DIYColorListComponent'
import { askToDelete } from '../../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { QXTextInput } from '../../../../ui/rows/QXTextInput'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { LevelSlider } from '../../shared/LevelSlider'
import { ownKinds } from './ownKinds'
import { type OwnScene, readOwnScene } from './ownScene'
import { ownScenesOf } from './ownScenes'
import { Preview } from './Preview'
import { rememberRunning } from './startScene'
import { useBelt } from './useBelt'

type Belt = RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL

export interface EditorParams {
  thing: Thing
  /** The scene's index among the user's scenes; undefined or -1 for a new scene. */
  sceneIndex?: number
}

/** The part of a scene that the LED strip can play. */
type Played = Omit<OwnScene, 'id'>
const newScene: Played = { name: '', diySpeed: 50, diyBright: 50, diyMode: 0, diyRGB: [[255, 190, 12], [255, 0, 110]] } // prettier-ignore
/** A new scene in the editor with a preview; the belts' own default. */
const newPlayedScene: Played = { ...newScene, diyMode: 1, diyRGB: [[255, 0, 0], [255, 86, 16]] } // prettier-ignore

const toPlayed = ({ name, diySpeed, diyBright, diyMode, diyRGB }: OwnScene): Played => ({
  name,
  diySpeed,
  diyBright,
  diyMode,
  diyRGB,
})

/** A preview that ends with the page. `isOn`: it starts at once with the given scene. */
function usePreview(belt: Belt, scene: OwnScene, isOn: boolean): Preview {
  const [preview] = useState(() => new Preview(belt))
  const [first] = useState(() => toPlayed(scene))
  useEffect(() => {
    if (isOn) preview.play(first, true)
  }, [isOn, preview, first])
  useEffect(() => () => void preview.end(), [preview])
  return preview
}

/** Asks the user, then deletes the scene and closes the page. */
async function deleteScene(belt: Belt, id: number, navigation: ScreenNavigation): Promise<void> {
  if (!(await askToDelete({ title: I18n.t('LIGHT_BELT_DELETE_TIPS') }))) return
  const removing = ownScenesOf(belt).change((fresh) => fresh.filter((scene) => scene?.id !== id))
  if (await awaitChange(removing)) closePage(navigation)
}

interface Props {
  belt: Belt
  navigation: ScreenNavigation
  sceneIndex: number
  /** The belt plays the scene while it changes. */
  plays: boolean
}
/** Edits one of the user's scenes, or a new one. */
const Editor = observer(function Editor({ belt, navigation, sceneIndex, plays }: Props) {
  const styles = editorStyles.use()
  const [stored] = useState(() => belt.diySceneMode[sceneIndex]) // kept from the start, because other phones may reorder the list
  const [first] = useState<OwnScene>(() => ({ ...(plays ? newPlayedScene : newScene), id: Date.now(), ...stored }))
  const { id } = first
  const draft = useDraft(() => entryOf(ownScenesOf(belt), first))
  const scene = { ...newScene, ...readOwnScene(draft.value) }
  const preview = usePreview(belt, scene, plays && !stored)
  const change = (part: Partial<Played>, isLast = true) => {
    draft.edit(part)
    if (plays && !('name' in part)) preview.play(toPlayed({ ...scene, ...part }), isLast)
  }
  const save = async () => {
    if (!scene.name.trim()) return toast('please_enter_scene_name')
    if (!(await draft.save())) return
    preview.keepPlaying()
    if (plays && belt.mode === beltModes.own) rememberRunning(belt, id)
    closePage(navigation)
  }
  const title = I18n.t(stored ? 'EDIT' : 'ADD_DIY_SCENE')
  // undefined: nothing has changed, but "Save" acts all the same, and asks for the new scene's name
  const isChanged = draft.isChanged || (stored ? false : undefined)
  useHeader(navigation, title, I18n.t('SAVE'), save, isChanged, I18n.t('LIGHT_BELT_QUIT_TIPS'))
  return (
    <Page
      bottom={stored && <DangerButton name={I18n.t('delete')} onPress={() => void deleteScene(belt, id, navigation)} />}
    >
      <Group>
        <QXTextInput
          leftText={I18n.t('SCENE_NAME')}
          placeholder={I18n.t('pemdal_not_null_input_thresold')}
          value={scene.name}
          maxLength={30}
          onChangeText={(name) => change({ name })}
        />
      </Group>
      <Group>
        <View style={styles.card}>
          <DIYColorListComponent
            timeInterval={150}
            colors={scene.diyRGB.map(([r, g, b]) => ({ r, g, b }))}
            onChange={(colors, what) =>
              change(
                { diyRGB: colors.map(({ r, g, b }) => [r, g, b] as const) },
                what.reason !== 'changeColor' || what.final,
              )
            }
          />
        </View>
      </Group>
      <Group title={I18n.t('MODEL')}>
        <View style={styles.card}>
          <ChoiceBar
            label={I18n.t('MODEL')}
            value={scene.diyMode}
            choices={ownKinds.map(({ text }, value) => ({ value, text: I18n.t(text) }))}
            onPress={(diyMode) => change({ diyMode })}
          />
          <LevelSlider
            label="BRIGHTNESS"
            value={scene.diyBright}
            onChange={(diyBright, isLast) => change({ diyBright }, isLast)}
          />
          <LevelSlider
            label="CHANGE_SPEED"
            value={scene.diySpeed}
            onChange={(diySpeed, isLast) => change({ diySpeed }, isLast)}
          />
        </View>
      </Group>
    </Page>
  )
})

/** Creates the screen that edits a scene. `plays`: the belt plays the scene while it changes. */
const createSceneEditor = (plays: boolean) =>
  observer(function SceneEditorScreen(props: ScreenProps) {
    const belt = useBelt(props)
    const { sceneIndex = -1 } = props.route.params as EditorParams
    return belt ? <Editor {...{ belt, sceneIndex, plays }} navigation={props.navigation} /> : null
  })
/** Edits a user's scene without playing it. */
export const DIYSceneScreen = createSceneEditor(false)
/** Edits a user's scene, which the LED strip plays meanwhile. */
export const CustomizeSceneSettingScreen = createSceneEditor(true)

const editorStyles = createStyles(() => ({ card: { gap: HorizontalSize(32), padding: HorizontalSize(28) } }))
