import { Fragment } from 'react'
import { View } from 'react-native'
import { getThemeColor, type ThemeColors, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { ChevronRight, CircleX, Cloud, Lightbulb, Smartphone, Star, TriangleAlert, WifiOff } from '../icons'
import { type MarkProps, Toggle } from './marks'
import type { Drawing } from './QXImage'

type Icon = typeof Star
const useColor = (name: keyof ThemeColors) => getThemeColor(useQXColorScheme())[name]

/** Makes an icon that always has this colour of the scheme. */
export const paint =
  (Icon: Icon, name: keyof ThemeColors): Drawing =>
  ({ size, strokeWidth }) => <Icon size={size} strokeWidth={strokeWidth} color={useColor(name)} />

/** Makes the arrow for the end of a row. Its tip is on the margin, in line with switches and texts. */
export const paintArrow =
  (name: keyof ThemeColors): Drawing =>
  ({ size, strokeWidth }) => (
    <ChevronRight size={size} strokeWidth={strokeWidth} viewBox="-7 0 24 24" color={useColor(name)} />
  )

/** Makes the picture of a control in one state. Rows that end in it give this state to screen readers. */
export const mark = (Mark: (props: MarkProps) => React.JSX.Element, isOn: boolean): Drawing =>
  Object.assign(
    ({ size }: MarkProps) => (
      <View style={{ alignSelf: 'flex-end' }}>
        <Mark size={size} on={isOn} />
      </View>
    ),
    { state: { role: Mark === Toggle ? 'switch' : 'checkbox', 'aria-checked': isOn } as const },
  )

/** Makes an icon on a pale disc of the same colour. */
const onDisc =
  (Icon: Icon, name: keyof ThemeColors): Drawing =>
  ({ size }) => {
    const styles = drawingStyles.use()
    const color = useColor(name)
    return (
      <View style={[styles.centred, { width: size, height: size }]}>
        <View style={[styles.tint, { borderRadius: size / 2, backgroundColor: color }]} />
        <Icon size={size * 0.5} color={color} />
      </View>
    )
  }
export const WarnPicture = onDisc(TriangleAlert, 'tipsTextColor')
export const ErrorPicture = onDisc(CircleX, 'errorTextColor')

/** Shown where local control is off: the way from the phone to a lamp then leads through the cloud. */
export const LanControlOffPicture: Drawing = ({ size }) => {
  const styles = drawingStyles.use()
  const stations: [Icon, keyof ThemeColors][] = [
    [Smartphone, 'highLightTextColor'],
    [WifiOff, 'placeholderColor'],
    [Lightbulb, 'highLightTextColor'],
  ]
  const side = size * 0.27
  return (
    <View style={[styles.scene, { height: size }]}>
      <Cloud size={side} strokeWidth={1.2} color={styles.dash.borderColor} />
      <View style={styles.way}>
        {stations.map(([Icon, name], index) => (
          <Fragment key={name + index}>
            {index > 0 && <View style={styles.dash} />}
            <View style={[styles.station, { width: side, height: side, borderRadius: side / 2 }]}>
              <Painted Icon={Icon} name={name} size={side * 0.5} />
            </View>
          </Fragment>
        ))}
      </View>
    </View>
  )
}
/** An icon in a colour of the scheme. */
const Painted = ({ Icon, name, size }: { Icon: Icon; name: keyof ThemeColors; size: number }) => (
  <Icon size={size} color={useColor(name)} />
)

const gold = '#E5A83B'

/** Five stars, for the dialog that asks for a rating in the app store. */
export const EncouragePicture: Drawing = ({ size }) => {
  const styles = drawingStyles.use()
  return (
    <View style={[styles.way, { height: size }]}>
      {[0.32, 0.42, 0.56, 0.42, 0.32].map((part, index) => (
        <Star key={index} size={size * part} color={gold} fill={gold} />
      ))}
    </View>
  )
}

const drawingStyles = createStyles((colors) => ({
  centred: { alignItems: 'center', justifyContent: 'center' },
  tint: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, opacity: 0.12 },
  scene: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Size(12),
    backgroundColor: colors.introImgBackcolor,
  },
  way: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Size(14) },
  station: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.DialogBackColor },
  dash: { width: Size(56), borderTopWidth: 2, borderStyle: 'dashed', borderColor: colors.placeholderColor },
}))
