import { type ComponentType, useState } from 'react'
import {
  Image,
  type ImageProps,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import { useSecondTry } from '../../core/session/useSecondTry'
import { I18n } from '../../core/texts/I18n'
import { CircleUserRound } from '../icons'

/** One of `ui/icons`, or a drawing of our own. `size` is its shorter side. */
export type Drawing = ComponentType<{ size: number; color?: string; strokeWidth?: number }> & {
  /** For the picture of a control: its role and state for screen readers. */
  state?: { role: 'checkbox' | 'switch'; 'aria-checked': boolean }
}
export type Picture = ImageSourcePropType | Drawing

export interface QXImageProps extends Omit<ImageProps, 'source' | 'style'> {
  source?: Picture | null
  /** Shown when `source` fails to load. */
  imgErr?: Picture
  /** Mirrors it in languages that are read from right to left. */
  needRTL?: boolean
  /** `tintColor` colours an icon. */
  style?: StyleProp<ImageStyle>
}

export const isDrawing = (source?: Picture | null): source is Drawing =>
  typeof source === 'function' || (typeof source === 'object' && source !== null && '$$typeof' in source)

const mirror = { transform: [{ scaleX: -1 }] }
/** A style that mirrors a picture in right-to-left languages, if it needs that. */
export const getMirror = (needRTL?: boolean) => needRTL && I18n.isRTL() && mirror

/** Identifies a picture by its address, as its record may be a new one with each render. */
const identify = (source?: Picture | null) =>
  source && typeof source === 'object' && 'uri' in source ? source.uri : source

/** Keeps the lines of large icons as thin as those of small ones. Icons are drawn on a field of 24. */
const getStroke = (size: number) => Math.min(2, 44 / size)

/** Shows a picture, an icon or a drawing. */
export function QXImage({
  source,
  imgErr = CircleUserRound,
  needRTL,
  style,
  resizeMode = 'contain',
  ...props
}: QXImageProps) {
  const { textColor } = getThemeColor(useQXColorScheme())
  const [failed, setFailed] = useState<unknown>()
  useSecondTry(Boolean(failed), () => setFailed(undefined))
  const isMissing = Boolean(failed) && failed === identify(source)
  const picture = isMissing ? imgErr : source
  if (!isDrawing(picture))
    return (
      <Image
        accessible={!!props.accessibilityLabel}
        {...props}
        source={picture ?? undefined}
        resizeMode={resizeMode}
        onError={(event) => {
          setFailed(identify(source))
          props.onError?.(event)
        }}
        style={[getMirror(needRTL), style]}
      />
    )
  const { width, height, tintColor = textColor, ...box } = StyleSheet.flatten(style) ?? {}
  const Icon = picture
  const largest = isMissing && HorizontalSize(72) // a large picture that is missing needs no large icon
  const sides = [width, height, largest].filter((side) => typeof side === 'number')
  const size = sides.length ? Math.min(...sides) : 24
  return (
    <View
      accessible={!!props.accessibilityLabel}
      accessibilityRole={props.accessibilityLabel ? 'image' : undefined}
      accessibilityLabel={props.accessibilityLabel}
      style={[styles.box, getMirror(needRTL), { width, height, ...box } as ViewStyle]}
    >
      <Icon size={size} color={tintColor as string} strokeWidth={getStroke(size)} />
    </View>
  )
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } })
