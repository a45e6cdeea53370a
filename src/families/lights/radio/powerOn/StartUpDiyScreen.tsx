/*
 * Turns a stored start-up light into an editor state, and back again for saving. The state holds a
 * value and a separate on/off flag for each part: palettes and slider write the values, the
 * section switches write the flags. `toPowerOnLight` brings the two together, both for the result
 * and for the check whether anything has changed. The caller gets the result through a callback in
 * the route's params.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { isSame } from '../../../../things/changes/mergeEdits'
import type { Thing } from '../../../../things/model/Thing'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import { HuePlane, TemperaturePlane } from '../../../../ui/colour/drawings'
import { QXCCTPalletNew } from '../../../../ui/colour/QXCCTPalletNew'
import { QXColorPalletNew } from '../../../../ui/colour/QXColorPalletNew'
import { Page, useHeader } from '../../../../ui/page/Page'
import { LightSlider } from '../../../../ui/sliders/LightSlider'
import { QXText } from '../../../../ui/text/QXText'
import { firstColor } from '../../shared/LightChoice'
import { sectionPallet, TimerOperatorSection } from '../../shared/sections'
import { isSet, type PowerOnLight } from '../protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'

export interface StartUpDiyParams {
  thing: Thing
  startupDiy: PowerOnLight
  /** Hands the light back to the page before, which saves it. */
  saveDIYData(data: Params): void
}

type Part = 'white' | 'color' | 'bright'

/** What the user has set on this page. A part that is off keeps its value here, but isn't saved. */
interface EditorState {
  /**
   * White and colour are never both true: `toState` lets colour win, and the toggles switch the
   * other one off. Both can be false, and `bright` is independent of them.
   */
  isOn: Record<Part, boolean>
  /** From cold (0) to warm. */
  colorTempDIY: number
  colorDIY: Rgb
  brightDIY: number
}
/**
 * Parts that aren't set still get a value, so that their controls have something to show and to
 * start from when turned on. With only a colour temperature of 30, white is on at 30, colour is
 * off with `firstColor`, and brightness is off at 100.
 */
function toState({ powerOnBright, powerOnColorTemp, powerOnColorRGB }: PowerOnLight): EditorState {
  const color = isSet(powerOnColorRGB) ? powerOnColorRGB : undefined
  return {
    isOn: { white: isSet(powerOnColorTemp) && !color, color: Boolean(color), bright: isSet(powerOnBright) },
    colorTempDIY: isSet(powerOnColorTemp) ? powerOnColorTemp : 50,
    colorDIY: color ?? firstColor,
    brightDIY: isSet(powerOnBright) ? powerOnBright : 100,
  }
}
/**
 * -1 stands for a part that is off. White on at 30 with the other two off gives a brightness of
 * -1, a temperature of 30 and a colour of -1, whatever values the state still holds for them.
 */
const toPowerOnLight = ({ isOn, colorTempDIY, colorDIY, brightDIY }: EditorState): PowerOnLight => ({
  powerOnBright: isOn.bright ? brightDIY : -1,
  powerOnColorTemp: isOn.white ? colorTempDIY : -1,
  powerOnColorRGB: isOn.color ? colorDIY : -1,
})

/** Edits the light that a lamp has after a power cut. Nothing is sent from here. */
export default function StartUpDiyScreen({ navigation, route }: ScreenProps<'StartUpDiyScreen'>) {
  const { thing, startupDiy, saveDIYData } = route.params as StartUpDiyParams
  // Without a start-up template no section is shown. These flags only choose what is drawn;
  // `toPowerOnLight` doesn't look at them.
  const { showColorTemp, showColor, showBright } = thing.template.startUpTemplate?.renderModule ?? {}
  // Kept from the first render as the point of comparison, so it must not follow later edits.
  const [opened] = useState(() => toState(startupDiy))
  const [state, setState] = useState(opened)
  // Both sides go through the same conversion, so a field that `startupDiy` left out equals the -1
  // that is written for it.
  const isChanged = !isSame(toPowerOnLight(state), toPowerOnLight(opened)) // values of a section that is off don't count
  // The light is handed over before going back, so the page before has it when it is shown again.
  const save = () => {
    saveDIYData(toPowerOnLight(state))
    navigation.goBack()
  }
  useHeader(navigation, I18n.t('LIGHT_AT_POWER_ON'), I18n.t('SAVE'), save, isChanged)
  // Merges into the newest state, so two quick changes of different fields don't undo each other.
  // The merge is shallow: whoever changes `isOn` has to pass the whole record.
  const change = (next: Partial<EditorState>) => setState((before) => ({ ...before, ...next }))
  const { isOn, colorTempDIY, colorDIY, brightDIY } = state
  /** Creates the function that turns a part on or off. White and colour exclude each other. */
  const createToggle = (part: Part) => (on: boolean) => {
    // Only turning on white or colour affects another part. Turning on white while colour is on
    // gives white true and colour false, with `bright` as before. In all other cases this is
    // false, and spreading false adds nothing.
    const other = on && part !== 'bright' && { [part === 'white' ? 'color' : 'white']: false }
    change({ isOn: { ...isOn, [part]: on, ...other } })
  }
  // Tints the brightness slider with the light being edited; with colour off it uses the white
  // value, even if white is off, too. `temperatureColor` counts the other way round, so a stored
  // 30 is passed as 70.
  const light = isOn.color ? rgbToHex(colorDIY.r, colorDIY.g, colorDIY.b) : temperatureColor(100 - colorTempDIY)
  // The temperature palette also counts from the other end, so its value is flipped in both
  // directions: a stored 30 is shown at 70, and a palette value of 69.6 is rounded to 70 and
  // stored as 30.
  return (
    <Page>
      <QXText role="note">{I18n.t('DEFAULT_STATE_IS_ON')}</QXText>
      {/* the sections keep their own distance from the edge */}
      <View style={{ marginHorizontal: -HorizontalSize(28) }}>
        {showColorTemp && (
          <TimerOperatorSection
            title={I18n.t('COLOR_TEMPERATURE')}
            ifForbid={!isOn.white}
            onDisableChanged={createToggle('white')}
          >
            <QXCCTPalletNew
              svgComp={<TemperaturePlane {...sectionPallet()} />}
              disabled={!isOn.white}
              defaultTemperature={100 - colorTempDIY}
              onChangeTemperature={(next) => change({ colorTempDIY: 100 - Math.round(next) })}
            />
          </TimerOperatorSection>
        )}
        {showColor && (
          <TimerOperatorSection
            title={I18n.t('SWEEPING_ROBOT_MODE_COLOR')}
            ifForbid={!isOn.color}
            onDisableChanged={createToggle('color')}
          >
            <QXColorPalletNew
              selfColorPickerSVG={<HuePlane {...sectionPallet()} />}
              disabled={!isOn.color}
              defaultColor={colorDIY}
              onChangeColor={(r, g, b) => change({ colorDIY: { r, g, b } })}
            />
          </TimerOperatorSection>
        )}
        {showBright && (
          <TimerOperatorSection
            title={I18n.t('BRIGHTNESS')}
            ifForbid={!isOn.bright}
            onDisableChanged={createToggle('bright')}
          >
            <LightSlider
              disabled={!isOn.bright}
              value={brightDIY}
              color={light}
              onChange={(next) => change({ brightDIY: next })}
              onEnd={(next) => change({ brightDIY: next })}
            />
          </TimerOperatorSection>
        )}
      </View>
    </Page>
  )
}
