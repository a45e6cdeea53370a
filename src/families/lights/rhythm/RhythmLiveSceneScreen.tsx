/*
 * Lets the user pick the colours of the light show: a recommended scene, or one of their own
 * colour groups together with a mode. The choices on the page are local state, and `confirm` puts
 * them into the scene through `rhythmShow.changeScene`. Adding, editing and deleting a colour
 * group don't wait for that: `editColors` opens a dialog and changes the scene as soon as its
 * button is pressed. The page observes `rhythmShow`, so the list of groups follows such a change.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { rgbToHex } from '../../../ui/colour/colour'
import { QXMultiColorPallet } from '../../../ui/colour/QXMultiColorPallet'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Pencil } from '../../../ui/icons'
import { QuietButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ScenePicture } from '../shared/ScenePicture'
import {
  DEFAULT_COLOR_HOT1,
  DEFAULT_COLOR_HOT2,
  DEFAULT_COLOR_RHYTHM1,
  DEFAULT_COLOR_RHYTHM2,
  DEFAULT_COLOR_SOFT1,
  DEFAULT_COLOR_SOFT2,
  type Mode,
  MODE_AUTO,
  MODE_SYNC,
  recommended,
  type Triple,
} from './analyser'
import { DarkPage } from './DarkPage'
import { rhythmShow } from './RhythmShow'
import {
  addColors,
  changeColors,
  chooseColors,
  DEFAULT_COLOR_CUSTOM,
  maxColorGroups,
  maxColors,
  removeColors,
} from './scene'

/**
 * Each key is looked up in `recommended` without a check and becomes `currentScene` when
 * confirmed, so a new entry here needs its counterpart there.
 */
const recommendList: readonly { key: string; name: TextKey }[] = [
  { key: DEFAULT_COLOR_SOFT1, name: 'RHYTHM_COLOR_GROUP_SOFT1' },
  { key: DEFAULT_COLOR_SOFT2, name: 'RHYTHM_COLOR_GROUP_SOFT2' },
  { key: DEFAULT_COLOR_RHYTHM1, name: 'RHYTHM_COLOR_GROUP_RHYTHM1' },
  { key: DEFAULT_COLOR_RHYTHM2, name: 'RHYTHM_COLOR_GROUP_RHYTHM2' },
  { key: DEFAULT_COLOR_HOT1, name: 'RHYTHM_COLOR_GROUP_HOT1' },
  { key: DEFAULT_COLOR_HOT2, name: 'RHYTHM_COLOR_GROUP_HOT2' },
]

/** The colours for the picture; grey if there are none. */
const toHexes = (colors: readonly Triple[]): string[] =>
  colors.length ? colors.map(([r, g, b]) => rgbToHex(r, g, b)) : ['#999999']
const stripWidth = 638
const stripHeight = 72

interface StripProps {
  name: string
  colors: readonly Triple[]
  isChosen: boolean
  /** Shows the name; without this it is only for screen readers. */
  isNamed?: boolean
  onPress(): void
  /**
   * Without this the strip has no pencil.
   */
  onEdit?: (() => void) | undefined
}
/** A colour group, drawn as a strip. */
function Strip({ name, colors, isChosen, isNamed, onPress, onEdit }: StripProps) {
  const styles = sceneStyles.use()
  return (
    <View style={styles.line}>
      <QXTouchableOpacity
        accessibilityRole="radio"
        accessibilityLabel={name}
        aria-checked={isChosen}
        timeOutInterval={-1}
        style={[styles.strip, isChosen && styles.chosen]}
        onPress={onPress}
      >
        {isNamed && <QXText role="row">{name}</QXText>}
        <ScenePicture
          colors={toHexes(colors)}
          transition="gradual"
          speed={1}
          width={HorizontalSize(stripWidth)}
          height={HorizontalSize(stripHeight)}
          radius={radius.field}
        />
      </QXTouchableOpacity>
      {onEdit && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('RHYTHM_COLORS_EDIT')}
          hitSlop={12}
          style={styles.pencil}
          onPress={onEdit}
        >
          <Pencil size={HorizontalSize(28)} color={styles.ink.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

interface PickerProps {
  defaultColors: readonly Triple[]
  /**
   * Called on each change in the palette, not once at the end.
   */
  onSubmitColors(colors: Triple[]): void
}
/** Chooses the colours of a group. */
function RhythmColorGroupPicker({ defaultColors, onSubmitColors }: PickerProps) {
  const styles = sceneStyles.use()
  // `defaultColors` counts for the first render alone; from then on this state feeds the picture.
  const [colors, show] = useState(defaultColors)
  const change = (next: Triple[]) => {
    show(next)
    onSubmitColors(next)
  }
  // The palette works with objects and the scene with triples, so colours are converted both ways:
  // [255, 0, 0] goes in as { r: 255, g: 0, b: 0 } and comes back as a triple.
  return (
    <View style={styles.picker}>
      <ScenePicture
        colors={toHexes(colors)}
        transition="gradual"
        width={HorizontalSize(548)}
        height={HorizontalSize(stripHeight)}
        radius={radius.field}
      />
      <QXMultiColorPallet
        defaultColors={defaultColors.map(([r, g, b]) => ({ r, g, b }))}
        maxColorNumber={maxColors}
        onChangeColor={(picked) => change(picked.map(({ r, g, b }): Triple => [r, g, b]))}
      />
    </View>
  )
}

/** Edits a colour group; without `before` it is a new one. Saving applies it at once. */
function editColors(before?: readonly Triple[], onRemoved?: () => void): void {
  // Stays undefined until the picker reports a change. `save` treats that like an empty list: a
  // message, and the dialog stays open.
  let picked: Triple[] | undefined
  const save = () => {
    if (!picked?.length) {
      toast('RHYTHM_NOT_SELECT_COLOR')
      return 'stayOpen'
    }
    // The scene function may run after `changeScene` has waited for the cloud, while `picked` can
    // still be reassigned. The constant fixes the list that was there when the button was pressed.
    const colors = picked
    // `void` makes this return undefined at once, so the dialog isn't told to stay open and
    // doesn't wait for the write.
    return void rhythmShow.changeScene((scene) =>
      before ? changeColors(scene, before, colors) : addColors(scene, colors),
    )
  }
  // The dialog gets this callback only if there is a `before`, hence the `!`.
  const remove = () => {
    void rhythmShow.changeScene((scene) => removeColors(scene, before!))
    onRemoved?.()
  }
  DialogUtil.createNormalDialog({
    title: I18n.t('RHYTHM_COLOR_GROUP_SELECTOR_DIALOG_TITLE'),
    confirmText: I18n.t('SAVE'),
    confirmCallBack: save,
    ...(before && { cancelText: I18n.t('DELETE'), cancelCallBack: remove }),
    cancelable: true,
    customColorScheme: 'dark',
    customBody: <RhythmColorGroupPicker defaultColors={before ?? []} onSubmitColors={(colors) => (picked = colors)} />,
  })
}

/** Chooses the colours of the show. */
export default observer(function RhythmLiveSceneScreen({ navigation }: ScreenProps<'RhythmLiveSceneScreen'>) {
  const { currentScene, customization } = rhythmShow.setting.scene
  const { colorGroups, currentColorGroup, model } = customization
  // The tab, which starts where the current scene belongs. Switching it writes nothing until
  // `confirm`.
  const [isOwn, setOwn] = useState(currentScene === DEFAULT_COLOR_CUSTOM)
  // Equals `DEFAULT_COLOR_CUSTOM` if an own group is in use; then no recommended strip is marked
  // until one is pressed.
  const [key, choose] = useState(currentScene)
  // Kept without a setter, as the mode to compare with. If a recommended scene is in use, it is
  // `MODE_SYNC`, whatever `model` says.
  const [firstMode] = useState(isOwn ? model : MODE_SYNC)
  const [mode, setMode] = useState(firstMode)
  const [index, setIndex] = useState(currentColorGroup)
  // Deleting can leave `index` past the end: index 3 in a list that has shrunk to three groups
  // falls back to group 0. `confirm` relies on there being at least one group.
  const chosen = colorGroups[index] ? index : 0

  const confirm = () => {
    // The colours themselves are passed on, not the place, because the scene handed to the
    // function may hold another phone's groups in other places.
    const colors = colorGroups[chosen]!.rgb
    void rhythmShow.changeScene((scene) =>
      isOwn
        ? chooseColors(scene, colors, mode)
        : key === DEFAULT_COLOR_CUSTOM
          ? scene
          : { ...scene, currentScene: key },
    )
    return true
  }
  // Only the visible tab counts. If own group 2 is in use and 3 is pressed, 3 !== 2 makes this
  // true; pressing 2 again makes it false, as long as the mode is the first one.
  const isChanged = isOwn ? mode !== firstMode || chosen !== currentColorGroup : key !== currentScene
  const canSave = isOwn && currentScene !== DEFAULT_COLOR_CUSTOM // the marked colours aren't in use yet
  return (
    <DarkPage
      navigation={navigation}
      title={I18n.t('RHYTHM_LIVE_SCENE')}
      draft={{ isChanged, canSave, save: confirm }}
      saveText={I18n.t('RHYTHM_LIVE_CONFIRM')}
    >
      <ChoiceBar
        label={I18n.t('RHYTHM_LIVE_SCENE')}
        value={isOwn ? 'own' : 'recommended'}
        choices={[
          { value: 'own', text: I18n.t('RHYTHM_SCENE_CUSTOMIZE') },
          { value: 'recommended', text: I18n.t('RHYTHM_SCENE_RECOMMEND') },
        ]}
        onPress={(next) => setOwn(next === 'own')}
      />
      {!isOwn &&
        recommendList.map((one) => (
          <Strip
            key={one.key}
            isNamed
            name={I18n.t(one.name)}
            colors={recommended[one.key]!.colors}
            isChosen={one.key === key}
            onPress={() => choose(one.key)}
          />
        ))}
      {isOwn && (
        <>
          <ChoiceBar<Mode>
            label={I18n.t('RHYTHM_LIVE_SCENE')}
            value={mode}
            choices={[
              { value: MODE_SYNC, text: I18n.t('RHYTHM_MODE_SYNC') },
              { value: MODE_AUTO, text: I18n.t('RHYTHM_MODE_AUTO') },
            ]}
            onPress={(next) => setMode(next)}
          />
          {colorGroups.map(({ rgb }, place) => (
            <Strip
              key={place}
              name={I18n.t('RHYTHM_COLORS_NUMBER', { number: place + 1 })}
              colors={rgb}
              isChosen={place === chosen}
              onPress={() => setIndex(place)}
              onEdit={
                place > 0 && place === chosen
                  ? () => editColors(rgb, () => setIndex(rhythmShow.setting.scene.customization.currentColorGroup))
                  : undefined
              }
            />
          ))}
          {colorGroups.length < maxColorGroups && (
            <QuietButton name={I18n.t('RHYTHM_COLORS_ADD')} onPress={() => editColors()} />
          )}
        </>
      )}
    </DarkPage>
  )
})

/**
 * `strip` has a transparent border from the start, so `chosen` changes just its colour and the
 * strip keeps its size. `ink` styles no view; the pencil reads its colour.
 */
const sceneStyles = createStyles((colors) => ({
  line: { justifyContent: 'center' },
  strip: {
    gap: VerticalSize(12),
    padding: HorizontalSize(26),
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  chosen: { borderColor: colors.highLightTextColor },
  pencil: {
    position: 'absolute',
    end: HorizontalSize(38),
    width: HorizontalSize(52),
    height: HorizontalSize(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  ink: { color: colors.textColor },
  picker: { alignItems: 'center', gap: VerticalSize(24), paddingTop: VerticalSize(16) },
}))
