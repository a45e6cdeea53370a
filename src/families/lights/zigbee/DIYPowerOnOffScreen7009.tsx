import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { rgb2Hsv } from '../../../ui/colour/colour'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { findScene, lightScenes, readLook, whiteScenes } from '../shared/lightScenes'
import { type Kind, LightChoice, type Wish } from '../shared/LightChoice'
import { ScenePicture } from '../shared/ScenePicture'
import { fromColorList } from './hues'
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

function readWish(lamp: ZIGBEE_P_7009_LIGHT_PROTOCOL, setting: LightSetting): Wish {
  const { ltype, colorMode, normal = { br: 100, ct: 50 } } = setting
  const scene = findScene(ltype)?.key
  return {
    kind: scene ? 'scene' : colorMode === RGB ? 'color' : 'white',
    brightness: normal.br,
    temperature: normal.ct ?? 50,
    color: lamp.hsv2Rgb(normal.hue ?? 0, normal.saturation),
    scene,
  }
}

interface Edited {
  before: LightSetting
  first: Wish
  wish: Wish
  /** Scenes as they are for this light alone. */
  own: Params
  hasColors: boolean
}
/** What nobody has touched goes back as it came: another phone may be changing it. */
function toSetting(lamp: ZIGBEE_P_7009_LIGHT_PROTOCOL, { before, first, wish, own, hasColors }: Edited): LightSetting {
  const { kind, brightness: br, temperature: ct = 50, color, scene = whiteScenes[0]!.key } = wish
  if (kind === 'scene') return { switch: 'on', ltype: scene, [scene]: own[scene] ?? lamp.getStoredScene(scene) }
  const isKept = kind === first.kind
  const colorMode = hasColors && { colorMode: kind === 'color' ? RGB : CCT }
  const plain = isKept ? before : { ltype: 'normal', ...colorMode }
  const normal = { ...(isKept && before.normal), br }
  if (kind !== 'color') return { ...plain, switch: 'on', normal: { ...normal, ct } }
  if (isKept && color === first.color) return { ...plain, switch: 'on', normal }
  const { h, s } = rgb2Hsv(color!)
  const hue = { hue: Math.round(h) % 360, saturation: Math.round(s * 100) }
  return { ...plain, switch: 'on', normal: { ...normal, ...hue } }
}

/** The light that a lamp comes back with after a power cut. It is handed back; the page before sends it. */
export default function DIYPowerOnOffScreen7009({ navigation, route }: ScreenProps<'DIYPowerOnOffScreen7009'>) {
  const { thing, startupDiy, saveDIYData, filterEdit } = route.params as PowerOnParams
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  const styles = screenStyles.use()
  const [before] = useState(
    () => (startupDiy['startupDiy'] ?? lamp?.getStartUpDefaultParams()['startupDiy']) as LightSetting,
  )
  const [own, setOwn] = useState<Params>(before)
  const [first] = useState<Wish | undefined>(() => lamp && readWish(lamp, before))
  const [wish, setWish] = useState(first)
  const [isChanged, setChanged] = useState(false)
  if (!lamp || !first || !wish) return null
  const hasColors = !(lamp instanceof ZIGBEE_P_7008_LIGHT_PROTOCOL)
  const scenes = (hasColors ? lightScenes : whiteScenes).filter(({ isEditable }) => !(filterEdit && isEditable))
  const kinds: Kind[] = hasColors ? ['white', 'color', 'scene'] : ['white', 'scene']
  const change = (next: Wish) => {
    setWish(next)
    setChanged(true)
  }
  // scenes that can be changed have a page of their own
  const hasPage = wish.kind === 'scene' && scenes.some(({ isEditable }) => isEditable)
  const scene = findScene(wish.scene) ?? scenes[0]!
  const values = fromColorList(own[scene.key] ?? lamp.getStoredScene(scene.key))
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
        setOwn((known) => ({ ...known, [ltype]: saved[ltype] }))
        change({ ...wish, scene: ltype })
      },
    })
  const save = () => {
    saveDIYData({ startup: 'diy', startupDiy: toSetting(lamp, { before, first, wish, own, hasColors }) })
    return true
  }
  const draft = { isChanged, canSave: isChanged || !startupDiy['startupDiy'], save }
  return (
    <Page navigation={navigation} title={I18n.t('LIGHT_AT_POWER_ON')} draft={draft}>
      <Group note={I18n.t('LIGHT_AT_POWER_ON_NOTE')}>
        <View style={styles.choice}>
          <LightChoice {...{ kinds, wish, scenes, hasPage }} onChange={change} />
        </View>
        {hasPage && <Row name={I18n.t(scene.title)} control={picture} onPress={openScenes} />}
      </Group>
    </Page>
  )
}

const screenStyles = createStyles(() => ({ choice: { padding: HorizontalSize(28) } }))
