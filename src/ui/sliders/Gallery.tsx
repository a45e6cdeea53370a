/*
 * Shows sliders, pickers and wheels beside a drawn lamp, and charts in plain sections. A `Trial`
 * owns one observable light and gives its control an `on` function. A callback made by `on` notes
 * its values for the text, then merges what `toLight` returns into the light, and the lamp redraws
 * itself as an observer. The control is built once per `Trial`, so later changes reach the screen
 * through the light, the noted lines and refs, not through new props. Trials share no light, so
 * one control can't change the lamp of another.
 */
import { observable, runInAction } from 'mobx'
import { Observer } from 'mobx-react-lite'
import { type ComponentType, type ReactNode, useRef, useState } from 'react'
import { View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { ChartCard } from '../charts/ChartCard'
import { CircleProgressView, type CircleProgressViewHandle } from '../charts/CircleProgressView'
import { fromHsv, rgbToHex, temperatureColor } from '../colour/colour'
import { HoloColorPicker } from '../spare/colorPickerIndex'
import { EqualCellRowView } from '../spare/EqualCellRowView'
import { QXCCTPalletNew } from '../colour/QXCCTPalletNew'
import { QXColorPalletNew } from '../colour/QXColorPalletNew'
import { QXMultiColorPallet } from '../colour/QXMultiColorPallet'
import { TamborelRGBHoloColorPicker } from '../colour/TamborelRGBHoloColorPicker'
import { ColorDiskPanComp, QXColorWheel, type QXColorWheelHandle, QXColorWheelSingleChannel } from '../colour/wheels'
import { Calls, Section, useCalls } from '../gallery/Section'
import { Moon, Sun } from '../icons'
import { QXTimePicker } from '../pickers/QXTimePicker'
import { Scrollpicker } from '../pickers/Scrollpicker'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { BarSlider } from './BarSlider'
import { TrackSlider } from './TrackSlider'
import { DashboardComponent } from './DashboardComponent'
import { Dial } from './Dial'
import { Lamp, type Light } from './Lamp'
import { IconSlider } from './IconSlider'
import { ValueSlider } from './ValueSlider'

/** Makes a callback that records its values. With `toLight` it also changes the lamp. */
type On = <V extends unknown[]>(name: string, toLight?: (...values: V) => Partial<Light>) => (...values: V) => void

/** Records the last values of callbacks, ten times a second: texts that change with every frame would slow a drag. */
function useNotes(): [lines: string[], note: (name: string, values: unknown[]) => void] {
  const [lines, record] = useCalls()
  // Latest values by callback name, so `onChange` and `onConfirm` wait separately and neither
  // displaces the other. The map must be the same in each render, because the control goes on
  // using the `note` of the first one.
  const [waiting] = useState(() => new Map<string, unknown[]>())
  const write = (name: string) => {
    // The entry is there when the timer fires: `note` fills it in the same turn that starts the
    // timer, and it is deleted only after this line.
    record(name)(...waiting.get(name)!)
    // Lets the next report start a new timer. If the entry stayed, `note` would take the name as
    // still waiting and nothing more would be written.
    waiting.delete(name)
  }
  const note = (name: string, values: unknown[]) => {
    // Only the first report of a burst starts a timer; later ones just replace the values. If 61,
    // 62 and 63 arrive within 100 ms, one line is written, with 63.
    if (!waiting.has(name)) setTimeout(() => write(name), 100)
    waiting.set(name, values)
  }
  return [lines, note]
}

/** A control beside the lamp that it changes, with its last reports. */
function Trial({ title, children }: { title: string; children(on: On, light: Light): ReactNode }) {
  const styles = trialStyles.use()
  // Changed in place and not replaced, so a report redraws the lamp without a render of the
  // `Trial`. The start values match the controls that begin at brightness 60 or at a white of 20,
  // so lamp and control agree before the first touch.
  const [light] = useState(() => observable<Light>({ brightness: 60, color: temperatureColor(20) }))
  const [lines, note] = useNotes()
  const on: On =
    (name, toLight) =>
    (...values) => {
      note(name, values)
      // `toLight` returns only the fields it changes, so a new colour leaves the brightness as it
      // was. The action lets observers react once, after all fields are set. `toLight` itself runs
      // inside the action.
      if (toLight) runInAction(() => Object.assign(light, toLight(...values)))
    }
  // `children` runs only here, so it must not call hooks, and what it reads from the component
  // around it stays as it was at mount. Rendering it for each note would also hand `TrackSlider`
  // its `value` of 60 again, and the slider's layout effect would set the thumb back to that after
  // a drag.
  const [control] = useState(() => children(on, light)) // one element: its reports don't render it again
  return (
    <View style={offscreen}>
      <Section title={title}>
        <View style={styles.head}>
          <Lamp light={light} size={Size(170)} />
          <View style={styles.calls}>
            <Calls lines={lines.slice(0, 3)} />
          </View>
        </View>
        {control}
      </Section>
    </View>
  )
}

/** The browser leaves out what has scrolled away, so that the page is no heavier than a screen of the app. */
const offscreen = { contentVisibility: 'auto', containIntrinsicSize: 'auto 450px' } as ViewStyle

/**
 * `calls` is as tall as the lamp, so the control below doesn't shift under the finger when the
 * list grows from no lines to three.
 */
const trialStyles = createStyles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: Size(24) },
  calls: { flex: 1, height: Size(170), justifyContent: 'center' },
  centre: { alignSelf: 'center' },
  icon: { color: colors.descColor },
  big: typeStyle('display'),
}))

/**
 * Takes the component and not an element, so that it can pass on the size and the theme colour as
 * props. The `icon` style exists only to carry that colour.
 */
const Icon = ({ of: Shape }: { of: ComponentType<{ size: number; color: string }> }) => (
  <Shape size={Size(40)} color={trialStyles.use().icon.color} />
)

/**
 * A function, so the text is looked up when a control is built and not when the module loads.
 */
const label = () => ({ accessibilityLabel: I18n.t('BRIGHTNESS') })
/**
 * This and the next two turn a single reported value into the part of the light that it changes,
 * for use as `toLight`.
 */
const brightness = (value: number) => ({ brightness: value })
const color = (value: string) => ({ color: value })
const white = (value: number) => ({ color: temperatureColor(value) })

/**
 * The controls start at 60, like the lamp. `IconSlider` reports at most once in 150 ms and only
 * moves of 2 or more, so the lamp can lag behind the finger; its confirm therefore sets the
 * brightness too, which brings the lamp to the value at release.
 */
function Sliders() {
  const styles = trialStyles.use()
  // The number inside `Dial` needs its own `Observer`: the element around it isn't built again, so
  // a plain `light.brightness` would stay at 60.
  return (
    <>
      <Trial title="TrackSlider">
        {(on) => (
          <TrackSlider
            {...label()}
            isRTL={I18n.isRTL()}
            value={60}
            onChange={on('onChange', brightness)}
            onConfirm={on('onConfirm')}
          />
        )}
      </Trial>
      <Trial title="IconSlider, confirming each release">
        {(on) => (
          <IconSlider
            {...label()}
            value={60}
            timeInterval={150}
            useFinalConfirmValue
            getLeftComponent={<Icon of={Moon} />}
            getRightComponent={<Icon of={Sun} />}
            onSliderChange={on('onSliderChange', brightness)}
            onSliderConfirm={on('onSliderConfirm', brightness)}
          />
        )}
      </Trial>
      <Trial title="ValueSlider">
        {(on) => (
          <ValueSlider
            {...label()}
            defaultValue={60}
            withPercent
            onSliderChange={on('onSliderChange', brightness)}
            onSliderConfirm={on('onSliderConfirm')}
          />
        )}
      </Trial>
      <Trial title="BarSlider">
        {(on) => (
          <BarSlider
            initValue={60}
            supportRandomTune
            iconAxis={{ showIcon: true }}
            insideTextAxis={{ showPercent: true, textUnit: '%' }}
            move={on('move', brightness)}
            release={on('release')}
          />
        )}
      </Trial>
      <Trial title="BarSlider, set by dragging alone">
        {(on) => (
          <BarSlider
            initValue={60}
            size={[HorizontalSize(684), 8]}
            circleAxis={{ showTouchBtn: true }}
            topTextAxis={{ showPercent: true, textFllowBtn: true, textUnit: '%' }}
            move={on('move', brightness)}
          />
        )}
      </Trial>
      <Trial title="BarSlider, disabled">
        {() => <BarSlider initValue={60} disabled insideTextAxis={{ showPercent: true, textUnit: '%' }} />}
      </Trial>
      <Trial title="Dial">
        {(on, light) => (
          <View style={styles.centre}>
            <Dial
              {...label()}
              min={0}
              max={100}
              step={5}
              value={60}
              onChange={on('onChange', brightness)}
              onComplete={on('onComplete')}
            >
              <Observer>{() => <QXText style={styles.big}>{light.brightness}</QXText>}</Observer>
            </Dial>
          </View>
        )}
      </Trial>
      <Trial title="DashboardComponent">
        {(on) => (
          <DashboardComponent
            {...label()}
            min={0}
            max={100}
            value={60}
            radius={Size(220)}
            showButtonCircle
            onGrant={on('onGrant')}
            onChange={on('onChange', brightness)}
            onComplete={on('onComplete', brightness)}
          />
        )}
      </Trial>
    </>
  )
}

/**
 * Each string serves as label, background, target of the wheel and colour of the lamp. The row
 * takes its count from this array, which keeps the index within it.
 */
const presets = ['#FF0000', '#FF5610', '#FCE101', '#05E325', '#0167F3']

/**
 * The controls report colours in different shapes: hex text, HSV, separate red, green and blue, a
 * list, or a position on the white scale. Each `toLight` converts its own shape to the one colour
 * string that the lamp draws.
 */
function Colours() {
  const styles = trialStyles.use()
  // The ref object stays the same between renders, so the press handlers, built once, still find
  // the current wheel through it.
  const wheel = useRef<QXColorWheelHandle>(null)
  return (
    <>
      <Trial title="QXColorWheel and EqualCellRowView">
        {(on) => (
          <>
            <QXColorWheel
              ref={wheel}
              initialColor="#0167F3"
              style={styles.centre}
              onColorChange={on('onColorChange', color)}
              onColorEndChange={on('onColorEndChange', color)}
            />
            <EqualCellRowView
              marginHorizontal={0}
              count={presets.length}
              containStyle={styles.centre}
              renderItem={(index, size) => (
                <QXTouchableOpacity
                  accessibilityLabel={presets[index]}
                  timeOutInterval={-1}
                  onPress={() => {
                    wheel.current?.animatedUpdate(presets[index]!)
                    // Makes the callback and calls it at once, so the press is noted and the lamp
                    // gets the preset whether or not the wheel reports its animated move.
                    on('onPress', color)(presets[index]!)
                  }}
                  style={{ width: size * 0.7, height: size * 0.7, borderRadius: size, backgroundColor: presets[index] }}
                />
              )}
            />
          </>
        )}
      </Trial>
      <Trial title="ColorDiskPanComp">
        {(on) => (
          <ColorDiskPanComp
            initialColor="#FF8800"
            style={styles.centre}
            onColorChange={on('onColorChange', (hsv) => color(fromHsv(hsv)))}
          />
        )}
      </Trial>
      <Trial title="QXColorWheelSingleChannel">
        {(on) => (
          <QXColorWheelSingleChannel
            initialPercent={20}
            style={styles.centre}
            onColorChange={on('onColorChange', white)}
          />
        )}
      </Trial>
      <Trial title="TamborelRGBHoloColorPicker">
        {(on) => (
          <TamborelRGBHoloColorPicker
            defaultColor="#33AAFF"
            currentState="on"
            hideCenterPick
            style={styles.centre}
            onColorChanged={on('onColorChanged', color)}
            onEndColorChange={on('onEndColorChange', color)}
          />
        )}
      </Trial>
      <Trial title="HoloColorPicker">
        {(on) => (
          <HoloColorPicker
            defaultColor="#33AAFF"
            oldColor="#FFAA33"
            style={styles.centre}
            onColorChanged={on('onColorChanged', color)}
            onEndColorChange={on('onEndColorChange', color)}
          />
        )}
      </Trial>
      <Trial title="QXColorPalletNew">
        {(on) => (
          <QXColorPalletNew
            defaultColor={{ r: 30, g: 200, b: 120 }}
            onChangeColor={on('onChangeColor', (r, g, b) => color(rgbToHex(r, g, b)))}
          />
        )}
      </Trial>
      <Trial title="QXCCTPalletNew">
        {(on) => <QXCCTPalletNew defaultTemperature={20} onChangeTemperature={on('onChangeTemperature', white)} />}
      </Trial>
      <Trial title="QXCCTPalletNew, disabled">{() => <QXCCTPalletNew defaultTemperature={20} disabled />}</Trial>
      <Trial title="QXMultiColorPallet">
        {(on) => (
          <QXMultiColorPallet
            defaultColors={[
              { r: 255, g: 60, b: 0 },
              { r: 0, g: 200, b: 255 },
            ]}
            onChangeColor={on('onChangeColor', (colors) => {
              // The lamp can show one colour only, so it takes the last of the list. The list must
              // not be empty, as `undefined` can't be destructured.
              const { r, g, b } = colors.at(-1)!
              return color(rgbToHex(r, g, b))
            })}
          />
        )}
      </Trial>
    </>
  )
}

/**
 * From 0% to 100% in steps of 5, so an index times 5 is the brightness. The picker starts at index
 * 12, which is 60%, like the lamp.
 */
const percents = Array.from({ length: 21 }, (_, index) => `${index * 5}%`)

/**
 * `parseInt` stops at the colon, so only the hour counts: "18:30:00" gives 18, and 18 * (100 / 23)
 * is about 78. Hour 0 gives 0 and hour 23 gives 100.
 */
const Pickers = () => (
  <>
    <Trial title="QXTimePicker">
      {(on) => (
        <QXTimePicker
          value="18:30:00"
          onChange={on('onChange', (time) => brightness(Number.parseInt(time, 10) * (100 / 23)))}
        />
      )}
    </Trial>
    <Trial title="Scrollpicker">
      {(on) => (
        <Scrollpicker list={percents} value={12} onChange={on('onChange', (_column, index) => brightness(index * 5))} />
      )}
    </Trial>
  </>
)

/**
 * The labels "00:00" to "23:00". The three series below are mapped from this array, so each has
 * one entry per label.
 */
const hours = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`)
/**
 * Hours 9, 10 and 11 are `null`, which makes the gap in the line. The others are rounded in
 * tenths, between 17 and 23: hour 0 gives 200 / 10 = 20, hour 5 gives 230 / 10 = 23.
 */
const measured = hours.map((_, hour) => (hour > 8 && hour < 12 ? null : Math.round(200 + 30 * Math.sin(hour / 3)) / 10))
const wanted = hours.map((_, hour) => (hour < 6 ? 18 : 22))
/**
 * `Math.abs` keeps the columns from going below zero. Rounding in hundredths fits the two decimals
 * of the plan: hour 1 gives 252 / 100 = 2.52.
 */
const used = hours.map((_, hour) => Math.round(300 * Math.abs(Math.sin(hour))) / 100)

const periods = ['Day', 'Month', 'Year'].map((text) => ({ value: text, text }))
/**
 * The choice selects what the card has to show: Day passes a plan, Month passes none but is
 * loading, and Year passes none and isn't loading. This can't sit in a `Trial`, whose control is
 * built once and would not follow `period`.
 */
function Consumption() {
  const [period, choose] = useState('Day')
  const plan = { labels: hours, lines: [{ values: used }], decimals: 2, isColumns: true }
  return (
    <ChartCard
      title="Usage"
      label="Used"
      unit="kWh"
      choices={periods}
      choice={period}
      onChoice={choose}
      plan={period === 'Day' ? plan : undefined}
      isLoading={period === 'Month'}
    />
  )
}

function Charts() {
  const styles = trialStyles.use()
  const ring = useRef<CircleProgressViewHandle>(null)
  // `as const` keeps 'temperatureColor' as a literal type; without it the type would widen to
  // `string`.
  const lines = [
    { values: wanted, isDashed: true, name: 'Target' },
    { values: measured, color: 'temperatureColor', name: 'Measured' },
  ] as const
  return (
    <>
      <Section title="ChartCard: two lines with a gap">
        <ChartCard title="Temperature" label="Temperature" unit="℃" plan={{ labels: hours, lines }} />
      </Section>
      <Section title="ChartCard: columns; on their way; none">
        <Consumption />
      </Section>
      <Trial title="CircleProgressView">
        {(on) => (
          <>
            <View style={styles.centre}>
              <CircleProgressView ref={ring} radius={HorizontalSize(150)} circleWidth={HorizontalSize(16)}>
                <Icon of={Sun} />
              </CircleProgressView>
            </View>
            <TrackSlider
              {...label()}
              isRTL={I18n.isRTL()}
              max={10}
              onChange={on('setProgress', (value) => {
                // The ring is moved through its handle, as a side effect of `toLight`, because no
                // new props reach it after the `Trial` is mounted.
                ring.current?.setProgress(value)
                // The slider runs from 0 to 10 in whole numbers, so 7 becomes a brightness of 70.
                return brightness(value * 10)
              })}
            />
          </>
        )}
      </Trial>
    </>
  )
}

/** The gallery page of sliders, colour pickers, wheels and charts. Each control changes a lamp beside it. */
export default function Gallery() {
  return (
    <>
      <Sliders />
      <Colours />
      <Pickers />
      <Charts />
    </>
  )
}
