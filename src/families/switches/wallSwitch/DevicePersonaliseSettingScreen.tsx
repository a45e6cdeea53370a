/*
 * Edits the light and sound effects that a wall switch uses when turning on or off, as chosen by
 * the route's type. Changes collect in a draft, and changeAndPlay also sends the whole draft as
 * preEffects so that the user sees and hears it. The rows, the colour pallet, the slider and the
 * position page all go through that one function. Save writes the draft under the real setting and
 * then closes the page.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { useDraft } from '../../../things/changes/Draft'
import { isSame } from '../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { quietOptions } from '../../../things/settings/sendSetting'
import { closePage } from '../../../ui/page/leaving'
import { rgbToHex } from '../../../ui/colour/colour'
import { QXColorPalletNew, type QXColorPalletNewHandle } from '../../../ui/colour/QXColorPalletNew'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { QXText } from '../../../ui/text/QXText'
import {
  type Effects,
  effectsOf,
  getLightPosition,
  lightEffects,
  placeLight,
  sendToWallSwitch,
  soundEffects,
} from './effects'

/** The effects as the page shows them, with defaults for those that the switch has never reported. */
const withDefaults = (effects: Effects) => ({ ...placeLight(0, 0), r: 255, g: 255, b: 255, br: 50, ...effects })

/** Light and sound effects of a wall switch. Each change is played at once, but only saved with "Save". */
export default observer(function DevicePersonaliseSettingScreen({
  navigation,
  route,
}: ScreenProps<'DevicePersonaliseSettingScreen'>) {
  const styles = pageStyles.use()
  const { type, title } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // The draft starts from the stored effects of this type, so "on" and "off" effects are edited
  // apart.
  const draft = useDraft(() => effectsOf(thing, type))
  const effects = draft.value
  // The defaults fill gaps for display only and are not written into the draft: a switch without a
  // colour shows as white at brightness 50.
  const { r, g, b, br } = withDefaults(effects)
  // Holds the slider's value during a drag. While it is undefined, the brightness of the draft is
  // shown.
  const [shownBrightness = br, setShownBrightness] = useState<number>()
  const pallet = useRef<QXColorPalletNewHandle>(null)
  // Has no dependency list, so it runs after every render and puts the pallet back on the colour
  // of the draft.
  useLayoutEffect(() => pallet.current?.setRGB({ r, g, b })) // also after a change on another phone

  // A part holds just the changed fields, for example { br: 80 }, and the draft adds it to the
  // rest.
  const changeAndPlay = (part: Effects) => {
    draft.edit(part)
    // Reads draft.value again after the edit, because `effects` still belongs to the render before
    // it. The full set is sent, so the preview plays the other effects as chosen too.
    void sendToWallSwitch(thing, 'preEffects', draft.value, quietOptions)
  }
  const save = async () => {
    // The page stays open with its draft when saving fails.
    if (await draft.save()) closePage(navigation)
  }
  // Both sides get the defaults first, so spelling out a default is no change: with no stored
  // brightness, choosing 50 compares 50 with 50.
  const isChanged = !isSame(withDefaults(effects), withDefaults(effectsOf(thing, type).getKnown()))
  useHeader(navigation, title, I18n.t('SAVE'), save, isChanged, I18n.t('SAVE_TIPS_TITLE'))

  const renderEffectRow = (key: 'lightEffect' | 'soundEffect', names: readonly TextKey[], label: TextKey) => {
    // The number is an index into the names. If it has no name there, the row shows no value.
    const picked = toNumber(effects[key])
    const chooseEffect = async () => {
      const choices = names.map((name, id) => ({ id, name: I18n.t(name) }))
      const id = await chooseInSheet({ title: I18n.t(label), choices, picked })
      // Compared with undefined because 0, the first effect in the list, is a real choice. Without
      // a choice nothing is edited or played.
      if (id !== undefined) changeAndPlay({ [key]: id })
    }
    return (
      <Row name={I18n.t(label)} value={names[picked] && I18n.t(names[picked])} onPress={() => void chooseEffect()} />
    )
  }
  const position = getLightPosition(effects)
  const openPosition = () =>
    navigation.push('LightPositionScreen', {
      effects,
      // The position page changes nothing on the device itself. Its two numbers come back here,
      // become light fields through placeLight, and are played like any other change.
      saveCallback: (top: number, below: number) => changeAndPlay(placeLight(top, below)),
    })
  const isForOn = type === 'onEffects'
  return (
    <Page>
      <Group note={I18n.t(isForOn ? 'W6_LIGHT_SOUND_EFFECT_OPEN_TIP' : 'W6_LIGHT_SOUND_EFFECT_CLOSE_TIP')}>
        {renderEffectRow('lightEffect', lightEffects, 'W6_LIGHT_EFFECT')}
        {renderEffectRow('soundEffect', soundEffects, 'W6_SOUND_EFFECT')}
      </Group>
      <Group note={I18n.t(isForOn ? 'W6_OUTPUT_INDICATOR_OPEN_TIP' : 'W6_OUTPUT_INDICATOR_CLOSE_TIP')}>
        <Row name={I18n.t('W6_OUTPUT_INDICATOR')} value={position && I18n.t(position)} onPress={openPosition} />
      </Group>
      <Group note={I18n.t('W6_COLOR_BRIGHTNESS_TIP')}>
        <View style={styles.light}>
          <QXText role="row">{I18n.t('W6_COLOR')}</QXText>
          <QXColorPalletNew
            ref={pallet}
            pickerSize="middle1"
            defaultColor={{ r, g, b }}
            timeInterval={200}
            onChangeColor={(red, green, blue, isFinal) => isFinal && changeAndPlay({ r: red, g: green, b: blue })}
          />
          <QXText role="row">{I18n.t('W6_BRIGHTNESS')}</QXText>
          <LightSlider
            value={shownBrightness}
            color={rgbToHex(r, g, b)}
            accessibilityLabel={I18n.t('W6_BRIGHTNESS')}
            onChange={setShownBrightness}
            onEnd={(next) => {
              // Lets go of the drag value, so that the slider follows the draft again, which the
              // next line sets to the final brightness.
              setShownBrightness(undefined)
              changeAndPlay({ br: next })
            }}
          />
        </View>
      </Group>
    </Page>
  )
})

const pageStyles = createStyles((colors) => ({
  light: {
    gap: VerticalSize(24),
    padding: HorizontalSize(24),
    backgroundColor: colors.itemBackgroundColor,
  },
}))
