/*
 * Lets the user start a lamp's light from tiles, edit the presets that a lamp stores, and pick a
 * mode or preset for a scene's action. The pages that control a lamp get it through `useLamp` and
 * show nothing without one. They observe the lamp's remembered values, so the marked tile follows
 * each change. Starting goes through `sendLight`; editing builds a draft that `savePreset` writes.
 * The chooser sends nothing and only hands its entry to a callback.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { isOwners } from '../../../../things/settings/deviceRows'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import { isSame } from '../../../../things/changes/mergeEdits'
import type { Thing } from '../../../../things/model/Thing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { type ProtocolClass, stateOf } from '../../../../things/protocol/stateOf'
import { closePage } from '../../../../ui/page/leaving'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { firstColor, LightChoice, type ChosenLight } from '../../shared/LightChoice'
import { SceneGrid } from '../../shared/SceneGrid'
import { sendLight } from '../controls/sendCommand'
import { BLUETOOTH_LIGHT166_QJ_PROTOCOL } from '../protocols/BLUETOOTH_LIGHT166_QJ_PROTOCOL'
import { BLUETOOTH_LIGHT183_QJ_PROTOCOL, type Preset } from '../protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'
import type { LISTENING_LIGHT_PROTOCOL } from '../protocols/LISTENING_LIGHT_PROTOCOL'
import { toLast } from '../protocols/wanted'
import { lampPresets, toTiles, whiteModes } from './modes'
import { getPreset, getPresetColor, getPresetSource, isOwnPreset, refreshPresets, savePreset } from './presets'

export interface LampParams {
  thing: Thing
}
/**
 * The index counts from 0 and is the number under which the lamp stores the preset; the text
 * serves as the editor's title.
 */
export interface PresetParams extends LampParams {
  item: { index: number; text: string }
}

/** The current state of the lamp in the page's params. */
function useLamp<P extends LISTENING_LIGHT_PROTOCOL>(
  { navigation, route }: { navigation: ScreenNavigation; route: { params?: unknown } },
  Protocol: ProtocolClass<P>,
): P | undefined {
  // The cast isn't checked, so a page that uses this hook must be opened with a `thing` in its
  // params.
  const thing = useCurrentThing((route.params as LampParams).thing, navigation)
  return stateOf(thing, Protocol)
}

/** The colour lamp's presets, which are always the same. The one that was started last is marked. */
export const LampPresetsScreen = observer(function LampPresetsScreen(props: ScreenProps) {
  useHeader(props.navigation, I18n.t('Presets_Bluetooth_Light'))
  const lamp = useLamp(props, BLUETOOTH_LIGHT166_QJ_PROTOCOL)
  if (!lamp) return null
  const start = async (key: string) => {
    const { params } = lampPresets.find(({ type }) => type === key)!
    // The mode is saved only after a successful send, so a refused command doesn't mark the
    // pressed tile.
    if (await sendLight(lamp, params)) lamp.last.save({ mode: key })
  }
  return (
    <Page>
      <SceneGrid scenes={toTiles(lampPresets)} running={lamp.last.values.mode} onPress={start} />
    </Page>
  )
})

/** The modes of a white lamp; a press starts one. */
export const ModesScreen = observer(function ModesScreen(props: ScreenProps) {
  useHeader(props.navigation, I18n.t('MODEL'))
  const lamp = useLamp(props, BLUETOOTH_LIGHT183_QJ_PROTOCOL)
  if (!lamp) return null
  // This series takes a wanted light without a switch for the start of a stored preset, so a mode
  // is sent together with `switch: 'on'`.
  return (
    <Page>
      <SceneGrid
        scenes={toTiles(whiteModes)}
        running={lamp.last.values.mode}
        onPress={(lightMode) => sendLight(lamp, { switch: 'on', lightMode })}
      />
    </Page>
  )
})

/** The presets that are stored in a lamp. A press starts one; its pencil opens the editor. */
export const SelfDevSceneListScreen = observer(function SelfDevSceneListScreen(props: ScreenProps) {
  const { navigation } = props
  useHeader(navigation, I18n.t('Presets_Bluetooth_Light'))
  const lamp = useLamp(props, BLUETOOTH_LIGHT183_QJ_PROTOCOL)
  // The effect stands before the early return because hooks must run in the same order on each
  // render. Until the refresh is done, the tiles show the presets that are already known.
  useEffect(() => {
    if (lamp) void refreshPresets(lamp)
  }, [lamp])
  if (!lamp) return null
  const { thing } = lamp
  // The key is the preset's index and also its place in this list, so `start` can send it as the
  // scene and `editPreset` can look up the name with it.
  const scenes = getPresetSource().map(({ type, name }) => ({
    key: type,
    name,
    colors: [getPresetColor(getPreset(thing, type))],
  }))
  /** Starts a preset, and remembers its light, because the lamp doesn't report it. */
  const start = async (scene: number) => {
    const isStarted = await sendLight(lamp, { scene })
    // A successful send has recorded the scene by now, so another number here means a later
    // choice, which must not be overwritten.
    if (!isStarted || lamp.scene !== scene) return // the user may have chosen another light meanwhile
    const { ltype, light, white, color } = getPreset(thing, scene)
    // A preset that is just on or off has no white, so its temperature stays undefined.
    const shown = ltype === 'color' ? { color } : { colorTemp: white?.ct }
    // `light` goes before `white.br`, as in the bytes that a colour lamp gets. The factory's fifth
    // preset, for example, is remembered as scene 4 with brightness 20 and temperature 100.
    lamp.last.save(toLast({ scene, bright: light ?? white?.br, ...shown }))
  }
  const editPreset = (index: number) => () =>
    navigation.push('SelfDevSceneActionScreen', { thing, item: { index, text: scenes[index]!.name } })
  return (
    <Page>
      <SceneGrid
        scenes={scenes}
        running={lamp.scene}
        onPress={start}
        getEdit={isOwners(thing) && !thing.groupThing ? editPreset : undefined}
      />
    </Page>
  )
})

/**
 * A stored preset has no `ltype` for off; there it is `switch: 'off'` alone.
 */
type Kind = 'off' | 'white' | 'color'
const words = { off: 'OFF', white: 'RGB_WHITE_LIGHT', color: 'RGB_COLOURFUL_LIGHT' } as const

/** Converts a stored preset for the editor, which counts white from warm (0) to cold. */
const fromPreset = ({ ltype, light, white, color = firstColor }: Preset): ChosenLight => ({
  kind: ltype ?? 'white',
  brightness: light ?? white?.br ?? 100,
  temperature: 100 - (white?.ct ?? 50),
  color,
})
/**
 * The way back from `fromPreset`: the editor's temperature 30 is stored as ct 70, and ct 70 is
 * shown as 30 again. The brightness is written twice, because a white lamp's command reads
 * `white.br` and a colour lamp's reads `light` first.
 */
function toPreset(kind: Kind, { brightness = 100, temperature = 50, color }: ChosenLight): Preset {
  if (kind === 'off') return { switch: 'off' }
  const common = { switch: 'on', ltype: kind, light: brightness } as const
  return kind === 'white' ? { ...common, white: { br: brightness, ct: 100 - temperature } } : { ...common, color }
}

/** Edits one of the lamp's presets. */
export const SelfDevSceneActionScreen = observer(function SelfDevSceneActionScreen(
  props: ScreenProps<'SelfDevSceneActionScreen'>,
) {
  const { navigation, route } = props
  const { index, text } = (route.params as PresetParams).item
  const styles = screenStyles.use()
  const lamp = useLamp(props, BLUETOOTH_LIGHT183_QJ_PROTOCOL)
  // Kept from the first render, so a refresh of the stored presets can't change the starting point
  // while the user edits.
  const [before] = useState(() => lamp && getPreset(lamp.thing, index))
  // The editor has no choice for a preset that is on without a kind of light, so it opens as
  // white.
  const [kind, setKind] = useState<Kind>(before?.ltype ?? (before?.switch === 'on' ? 'white' : 'off'))
  const [chosenLight, setChosenLight] = useState(() => fromPreset(before ?? {}))
  const preset = toPreset(kind, chosenLight)
  // The first draft and not the stored preset is the base for comparison, because the conversion
  // fills in missing values. A stored `{ switch: 'on' }` opens as white with brightness 100 and ct
  // 50, and that alone must not count as a change.
  const [opened] = useState(preset)
  // The return has to stay below the hooks above, which must run even without a lamp.
  if (!lamp) return null
  const draft = { isChanged: !isSame(preset, opened), canSave: !before, save: () => savePreset(lamp, index, preset) }
  const reset = async () => {
    const options = {
      title: I18n.t('PRESET_RESET_QUESTION', { name: text }),
      desc: I18n.t('PRESET_RESET_NOTE'),
      confirmText: I18n.t('RESET_IT'),
      cancelText: I18n.t('CANCEL'),
    }
    // Without a preset, `savePreset` writes the factory's values to the lamp and takes the user's
    // own out of the tag. The page closes only when both worked; otherwise it stays open for
    // another try.
    if ((await DialogUtil.askWarnDialog(options)) && (await savePreset(lamp, index))) closePage(navigation)
  }
  // Sorting and reversing a copy of the lamp's kinds puts white before colour, whatever their
  // order in the protocol: off, white, color. Changing the kind leaves `chosenLight` alone, so the
  // colour and the white survive switching back and forth until the page closes.
  return (
    <Page navigation={navigation} title={text} draft={draft}>
      <Group note={I18n.t('PRESET_NOTE')}>
        <View style={styles.choice}>
          <ChoiceBar
            label={I18n.t('LIGHT_KIND')}
            value={kind}
            choices={(['off', ...lamp.lightKinds.toSorted().toReversed()] as Kind[]).map((value) => ({
              value,
              text: I18n.t(words[value]),
            }))}
            onPress={(next) => setKind(next)}
          />
          {kind !== 'off' && (
            <LightChoice
              kinds={[kind]}
              chosenLight={{ ...chosenLight, kind }}
              onChange={(next) => setChosenLight({ ...chosenLight, ...next })}
            />
          )}
        </View>
      </Group>
      {isOwnPreset(lamp.thing, index) && (
        <Group>
          <Row name={I18n.t('PRESET_RESET')} danger arrow={false} onPress={() => void reset()} />
        </Group>
      )}
    </Page>
  )
})

/**
 * `type` is a number for the presets of `getPresetSource`. The picked row is found by strict
 * comparison, so 3 and '3' would not match.
 */
interface ModeOrPreset {
  type: string | number
  name: string
}
export interface ChooseParams {
  /** The chosen one. */
  item?: ModeOrPreset
  source: readonly ModeOrPreset[]
  isScene: boolean
  getTitle(): string
  onPressSave(entry: ModeOrPreset): void
}

/** Chooses a mode or a preset for a scene's action. */
export function BlueToothLightChooseModeOrSceneScreen({ navigation, route }: ScreenProps) {
  const { item, source, getTitle, onPressSave } = route.params as ChooseParams
  useHeader(navigation, getTitle())
  // Going back comes first: in the other order, it could close a page that the callback has just
  // opened.
  const choose = (entry: ModeOrPreset) => () => {
    navigation.goBack()
    onPressSave(entry)
  }
  return (
    <Page>
      <Group>
        {source.map((entry) => (
          <Row key={entry.type} name={entry.name} picked={entry.type === item?.type} onPress={choose(entry)} />
        ))}
      </Group>
    </Page>
  )
}

/**
 * The editor above can use these styles because it reads them only while rendering, when the whole
 * module has been loaded.
 */
const screenStyles = createStyles(() => ({ choice: { gap: HorizontalSize(28), padding: HorizontalSize(28) } }))
