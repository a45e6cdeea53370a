import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { isBusy } from '../../../things/command/onItsWay'
import { toggleThing } from '../../../things/command/toggleThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { useDetail } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { WhileOn } from '../../../things/detail/WhileOn'
import { writePower } from '../../../things/kits/appliance/writePower'
import { type DragSender, useDragSender, useTouched } from '../../../things/kits/pacer/DragSender'
import { type Pace, defaultPace } from '../../../things/kits/pacer/Pacer'
import { useChosen } from '../../../things/kits/useChosen'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { getDeviceIcon } from '../../../things/templates/pictures'
import type { Params, Picture } from '../../../things/templates/template'
import { type Rgb, rgb2Hsv } from '../../../ui/colour/colour'
import { ShortcutCctColorPicker, ShortcutRgbColorPicker } from '../../../ui/colour/ShortcutPickers'
import type { Light } from '../../../ui/sliders/Lamp'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { LampInRoom } from './LampInRoom'
import {
  distanceIn,
  fromPercent,
  getRange,
  getShown,
  join,
  type Setting,
  type TabName,
  type Tabs,
  toLight,
  toPercent,
} from './settings'
import { SaturationSlider, withSaturation } from './SaturationSlider'
import { getShortcuts } from './shortcuts'
import { ThreeWhites } from './ThreeWhites'
import { WheelInRoom } from './WheelInRoom'

export interface LightBodyProps extends Tabs {
  /** Whether the lamp is on; undefined if it never reports that. */
  isOn?: boolean
  /** Whether it shows white or colour; undefined while a scene runs. */
  shownKind?: TabName
  /** The tab that is open while a scene runs. */
  firstTab?: TabName
  /** The lamp's look while a scene runs. */
  light?: Light
  /** A line below the brightness: the scene that runs. */
  note?: ReactNode
  /** How often values are sent while a finger moves. */
  pace?: Pace
  /** The path of commands over the local network. */
  path?: string
  /** The drawing of the lamp; by default that of the device type. */
  picture?: Picture
  /** Replaces the drawn lamp, which is the switch, for lamps that are switched in another way. */
  hero?: ReactNode
  /** The action bar; it has the timers by default. */
  bar?: readonly DetailBarEntry[]
  /** False if something else chooses between white and colour: then only the controls of the present kind are shown. */
  hasTabs?: boolean
  /** Colours lie around the lamp, in place of the pallet below it. */
  hasWheel?: boolean
  /** Adds a slider for paler colours, which the wheel doesn't have. */
  hasSaturation?: boolean
  /** Hides the controls while the lamp is off, instead of greying them. */
  hidesWhileOff?: boolean
  /** Shown above the controls; `children` are shown below them. */
  top?: ReactNode
  children?: ReactNode
}

/** The props with the open tab, and the change that the user is making. */
type Shown = LightBodyProps & { tab: TabName; drag: DragSender<Setting> }

/**
 * The open tab, and a function that opens another. A tab that the user has opened stays until the light changes its kind.
 * `touched`: the tab whose controls the user is moving.
 */
function useTab({ shownKind, firstTab, color }: LightBodyProps, touched?: TabName): [TabName, (tab: TabName) => void] {
  const [chosen, choose] = useChosen<TabName>(shownKind)
  return [chosen ?? touched ?? shownKind ?? firstTab ?? (color ? 'color' : 'white'), choose]
}

/** What the drawn lamp looks like; undefined while it is off. */
const getLight = ({ drag, shownKind, light, isOn = true, tab, ...tabs }: Shown): Light | undefined => {
  const { held } = drag
  if (held) return toLight(tabs, held.tab, held)
  if (!isOn) return undefined
  const now = shownKind && tabs[shownKind] ? shownKind : tab
  return tabs[now] && !(light && now !== shownKind) ? toLight(tabs, now) : light
}

/** The brightness in large figures, or "On" or "Off". Only this text is rendered again while a finger moves. */
const Figure = observer(function Figure(props: Shown) {
  const { thing } = useDetail()
  const light = getLight(props)
  const { shownKind, isOn } = props
  const isFixed = shownKind !== undefined && props[shownKind]?.brightness === undefined
  return light && !isFixed ? writePercent(light.brightness) : writePower(thing.protocol, isOn !== false)
})

/** One kind of light: its pallet, and its own brightness. */
const Controls = observer(function Controls(props: Shown) {
  const { thing } = useDetail()
  const { tab: name, drag, white, color } = props
  const tab = props[name]
  if (!tab) return null
  const { brightness, value } = getShown(props, name, drag.held)
  const bright = toPercent(tab, brightness)
  const sendChange = (change: { value?: number | Rgb; brightness?: number }, isLast: boolean) =>
    drag[isLast ? 'end' : 'move']({ tab: name, ...change })
  const pickValue = (next: number | Rgb, isLast: boolean, percent?: number) =>
    sendChange({ value: next, ...(percent !== undefined && { brightness: fromPercent(tab, percent) }) }, isLast)
  const [min, max] = getRange(tab)
  return (
    <>
      {name === 'color' && color && !props.hasWheel && (
        <ShortcutRgbColorPicker
          {...getShortcuts(thing, 'shortcut_rgb', 'rgb')}
          color={value}
          bright={bright}
          onChangeColor={(r, g, b, isLast, br) => pickValue({ r, g, b }, isLast, br)}
        />
      )}
      {props.hasSaturation && <SaturationSlider color={value} onChange={pickValue} />}
      {name === 'white' && white?.isOneOfThree && (
        <ThreeWhites value={value} onPress={(next) => pickValue(next, true)} />
      )}
      {name === 'white' && white?.value !== undefined && !white.isOneOfThree && (
        <ShortcutCctColorPicker
          {...getShortcuts(thing, 'shortcut_cct', 'cct')}
          temperature={value}
          bright={bright}
          onChangeTemperature={pickValue}
        />
      )}
      {tab.brightness !== undefined && (
        <LightSlider
          {...{ min, max }}
          value={brightness}
          color={toLight(props, name, drag.held).color}
          onChange={(next) => sendChange({ brightness: next }, false)}
          onEnd={(next) => sendChange({ brightness: next }, true)}
        />
      )}
    </>
  )
})

/**
 * The page of most lights: the lamp, which is also the switch, its brightness in large figures, and below it the controls
 * for white and colour. Device types only pass `Tabs`: the present values, and functions that return the params of a
 * change. While the user moves a control, the page sends and shows the new values by itself.
 */
export const LightBody = observer(function LightBody(props: LightBodyProps) {
  const { thing, navigation, params } = useDetail()
  const {
    isOn,
    note,
    pace = defaultPace,
    path,
    picture = thing.icon,
    bar,
    hidesWhileOff,
    white,
    color,
    hasTabs = true,
  } = props
  const styles = bodyStyles.use()
  const drag: DragSender<Setting> = useDragSender<Setting>({
    thing,
    pace,
    path,
    distance: distanceIn(props),
    join,
    toParams({ tab: name, ...change }): Params {
      return props[name]!.toParams(change, getShown(props, name, { tab: name, ...drag.held, ...change }))
    },
  })
  const touched = useTouched(drag, 'tab')
  const [tab, open] = useTab(props, touched)
  const shown = { ...props, tab, drag }
  const isUsable = isOn !== false || Boolean(touched)
  const isPlain = hasTabs || Boolean(touched ?? props.shownKind) // no scene hides the controls
  const hasWheel = props.hasWheel && tab === 'color' && isPlain
  const { value, isOneOfThree } = props[tab] ?? {}
  const hasPallet = isPlain && !hasWheel && value !== undefined && !isOneOfThree // which leaves less room for the light
  const toggle = () => void toggleThing(thing)
  const getColor = (): Rgb => getShown(props, 'color', drag.held).value
  const turnWheel = (full: Rgb, isLast: boolean) => {
    const value = props.hasSaturation ? withSaturation(full, rgb2Hsv(getColor()).s || 1) : full
    drag[isLast ? 'end' : 'move']({ tab: 'color', value })
  }
  const lamp = {
    picture: getDeviceIcon(thing.tags?.deviceIconType ?? 'default', picture),
    getLight: () => getLight(shown),
    onlyListens: isOn === undefined && params.blueControlTip,
  }
  return (
    <DetailPage
      isOn={isOn}
      isLit={isOn ?? true}
      hero={
        props.hero ??
        (hasWheel ? (
          <WheelInRoom
            {...lamp}
            isOn={isOn !== false}
            isUsable={isUsable}
            getColor={getColor}
            showIndicator={props.shownKind !== undefined || Boolean(touched)}
            label={thing.name}
            onPress={toggle}
            onChange={turnWheel}
          />
        ) : (
          <LampInRoom {...lamp} reach={hasPallet ? Size(590) : undefined} />
        ))
      }
      glow={null}
      word={!props.hero && <Figure {...shown} />}
      note={isOn === false ? note && ' ' : (note ?? (isOn === undefined && !props.hero && I18n.t('PRESS_TO_SEND')))}
      busy={isBusy(thing)}
      label={thing.name}
      onPress={hasWheel || props.hero ? undefined : toggle}
      bar={bar ?? getTimerEntries(navigation, thing)}
    >
      <WhileOn isOn={isUsable} isEmpty={hidesWhileOff}>
        <View style={styles.controls}>
          {props.top}
          {white && color && hasTabs && (
            <ChoiceBar
              label={I18n.t('LIGHT_KIND')}
              value={tab}
              choices={[
                { value: 'color', text: I18n.t('RGB_COLOURFUL_LIGHT') },
                { value: 'white', text: I18n.t('RGB_WHITE_LIGHT') },
              ]}
              onPress={open}
            />
          )}
          {isPlain && <Controls {...shown} />}
          {props.children}
        </View>
      </WhileOn>
    </DetailPage>
  )
})

const bodyStyles = createStyles(() => ({
  controls: { gap: 14 },
}))
