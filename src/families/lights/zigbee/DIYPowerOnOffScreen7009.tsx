/*
 * Lets the user choose white, a colour or a scene as a lamp's light at power-on. The setting found
 * at opening stays fixed, and the user's changes are collected beside it. On each render
 * `toSetting` joins the two into the form to store, which serves both for saving and for telling
 * whether anything has changed. Scenes edited on their own page come back as copies in `own` and
 * leave the lamp's stored scenes alone.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { findScene, lightScenes, readLook, whiteScenes } from '../shared/lightScenes'
import { type Kind, LightChoice, type ChosenLight } from '../shared/LightChoice'
import { ScenePicture } from '../shared/ScenePicture'
import { fromColorList, toHue, toRgb } from './hues'
import {
  CCT,
  type LightSetting,
  RGB,
  ZIGBEE_P_7008_LIGHT_PROTOCOL,
  ZIGBEE_P_7009_LIGHT_PROTOCOL,
} from './ZIGBEE_P_7009_LIGHT_PROTOCOL'
import type { SavedScene } from './ZigbeePLightChooseSceneScreen'

export interface PowerOnParams {
  thing: Thing
  /** The power-on params as they are now, with `startupDiy`. */
  startupDiy: Params
  saveDIYData(data: Params): void
  /** Leaves out scenes whose colours can be changed. */
  filterEdit?: boolean
}

/** Reads the stored light for the editor. */
function fromSetting({ ltype, colorMode, normal = {} }: LightSetting): ChosenLight {
  const { br, ct, hue, saturation } = normal
  // A plain light has an `ltype` that names no scene, such as "normal"; its colour mode then tells
  // colour from white.
  const scene = findScene(ltype)?.key
  return {
    kind: scene ? 'scene' : colorMode === RGB ? 'color' : 'white',
    brightness: br,
    temperature: ct,
    color: hue === undefined ? undefined : toRgb({ hue, ...(saturation !== undefined && { saturation }) }),
    scene,
  }
}

/** The light as it was when the page opened, and what the user has changed since. */
interface Edited {
  before: LightSetting
  /** The values that the user has changed. */
  change: ChosenLight
  /** Scenes that were changed for this power-on state only. */
  own: Params
  /**
   * False for lamps with white light only, whose setting gets no `colorMode`.
   */
  hasColors: boolean
}
/** The light to store. Unchanged values keep their stored form, because another phone may be changing them. */
function toSetting(lamp: ZIGBEE_P_7009_LIGHT_PROTOCOL, { before, change, own, hasColors }: Edited): LightSetting {
  const first = fromSetting(before)
  const { kind, scene = whiteScenes[0]!.key } = { ...first, ...change }
  // Taken from the changes alone, not from the merged light, so that untouched values aren't
  // written back in converted form.
  const { brightness: br, temperature: ct, color } = change
  // A scene replaces the whole setting. The version made for this power-on state goes before the
  // lamp's stored one.
  if (kind === 'scene') return { switch: 'on', ltype: scene, [scene]: own[scene] ?? lamp.getStoredScene(scene) }
  const isKept = kind === first.kind
  const colorMode = hasColors && { colorMode: kind === 'color' ? RGB : CCT }
  // The same kind keeps all stored fields; another kind starts afresh, without the old kind's
  // values.
  const plain = isKept ? before : { ltype: 'normal', ...colorMode }
  // With brightness 50 and temperature 30 stored, a change of brightness to 80 gives 80 and 30.
  const normal = { ...(isKept && before.normal), ...(br !== undefined && { br }) }
  // Without a change this is undefined or false, and spreading either adds nothing.
  const shade = kind === 'color' ? color && toHue(color) : ct !== undefined && { ct }
  return { ...plain, switch: 'on', normal: { ...normal, ...shade } }
}

/** Edits the light that a lamp has after a power cut. The page before sends it. */
export default function DIYPowerOnOffScreen7009({ navigation, route }: ScreenProps<'DIYPowerOnOffScreen7009'>) {
  const { thing, startupDiy, saveDIYData, filterEdit } = route.params as PowerOnParams
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  const styles = screenStyles.use()
  // State without a setter keeps the first value, so later reports can't shift what the changes
  // are compared with. If nothing is stored, the lamp's default is used.
  const [before] = useState(
    () => (startupDiy['startupDiy'] ?? lamp?.getStartUpDefaultParams()['startupDiy']) as LightSetting,
  )
  // Starts as the whole setting, because a scene's values are stored in it under the scene's key.
  const [own, setOwn] = useState<Params>(before)
  const [touched, setTouched] = useState<ChosenLight>()
  // Has to follow the hooks, whose order must not vary, and precede `fromSetting`, which can't
  // read a missing setting.
  if (!lamp) return null
  const chosenLight = { ...fromSetting(before), ...touched }
  const hasColors = !(lamp instanceof ZIGBEE_P_7008_LIGHT_PROTOCOL)
  const scenes = (hasColors ? lightScenes : whiteScenes).filter(({ isEditable }) => !(filterEdit && isEditable))
  const kinds: Kind[] = hasColors ? ['white', 'color', 'scene'] : ['white', 'scene']
  // Builds on the latest state, so changes made in quick succession add up.
  const change = (next: ChosenLight) => setTouched((known) => ({ ...known, ...next }))
  // scenes that can be changed have a page of their own
  const hasPage = chosenLight.kind === 'scene' && scenes.some(({ isEditable }) => isEditable)
  // While white or a colour is chosen, the first scene stands in.
  const scene = findScene(chosenLight.scene) ?? scenes[0]!
  const values = fromColorList(own[scene.key] ?? lamp.getStoredScene(scene.key))
  // Editable scenes take their look from the stored values, the others from their own definition.
  const { colors, transition, speed } = scene.isEditable ? readLook(values) : scene
  const picture = (
    <ScenePicture
      {...{ colors, transition, speed }}
      width={HorizontalSize(112)}
      height={HorizontalSize(48)}
      radius={radius.field}
    />
  )
  const openScenes = () =>
    navigation.push('ZigbeePLightChooseSceneScreen', {
      thing,
      sceneMap: scenes,
      selectItem: scene,
      defaultData: own,
      onPressSave({ ltype, ...saved }: SavedScene) {
        // The scene page returns the values under the scene's key, and only that entry is
        // replaced.
        setOwn((known) => ({ ...known, [ltype]: saved[ltype] }))
        change({ scene: ltype })
      },
    })
  const setting = toSetting(lamp, { before, change: touched ?? {}, own, hasColors })
  const save = () => {
    saveDIYData({ startup: 'diy', startupDiy: setting })
    return true
  }
  // Both sides pass through `toSetting`, so what it adds itself, such as the switch, doesn't count
  // as a change. An edited scene does, as the right side uses the scenes from the opening.
  const isChanged = !isSame(setting, toSetting(lamp, { before, change: {}, own: before, hasColors }))
  // If nothing was stored before, the default shown can be saved without a change.
  const draft = { isChanged, canSave: !startupDiy['startupDiy'], save }
  return (
    <Page navigation={navigation} title={I18n.t('LIGHT_AT_POWER_ON')} draft={draft}>
      <Group note={I18n.t('LIGHT_AT_POWER_ON_NOTE')}>
        <View style={styles.choice}>
          <LightChoice {...{ kinds, chosenLight, scenes, hasPage }} onChange={change} />
        </View>
        {hasPage && <Row name={I18n.t(scene.title)} control={picture} onPress={openScenes} />}
      </Group>
    </Page>
  )
}

const screenStyles = createStyles(() => ({ choice: { padding: HorizontalSize(28) } }))
