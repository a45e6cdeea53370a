/*
 * Builds a card with a title, a logo at its upper corner and a grid of platform buttons. The
 * entries of the grid come from `data` or from a built-in list that ties the callback props to
 * their pictures, and the caller's or the built-in `renderItem` draws them. The pictures are
 * drawings made once for the module; they take a size and look up the colours when they render.
 */
import type { ReactElement, ReactNode } from 'react'
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { AudioLines, Headphones, House, MessageCircle, Mic, Speaker } from '../icons'
import { WrapGridView } from './WrapGridView'
import { followScheme } from '../small/followScheme'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import type { Drawing, Picture } from '../touch/QXImage'
import { QXTouchableImage } from '../touch/QXTouchableImage'
import { QXTouchableText } from '../touch/QXTouchableText'

interface Platform {
  name: string
  source: Picture
  /**
   * The button is drawn whether or not this is given.
   */
  onItemPress?(): void
}

interface Props {
  title?: string
  /** Press on the title and on the logo. */
  onPress?(): void
  onAlexaPress?(): void
  onGooglePress?(): void
  /** WeChat. */
  onSmallProgramPress?(): void
  /** Tmall Genie. */
  onTmPress?(): void
  /** DuerOS. */
  onBdPress?(): void
  /** In place of the five platforms that have a callback of their own. */
  data?: readonly Platform[]
  /**
   * Replaces the built-in renderer for the default platforms too, not just for those in `data`.
   */
  renderItem?(info: { item: Platform; index: number }): ReactElement
  /** Styles of the title row, its arrow and the card. */
  style?: StyleProp<ViewStyle>
  titleStyle?: StyleProp<ImageStyle>
  wrapStyle?: StyleProp<ViewStyle>
  /**
   * Placed below the grid, inside the card's border.
   */
  children?: ReactNode
}

/** Makes the picture of a platform: an icon on a disc. */
const disc =
  (Icon: typeof Mic, isMain = false): Drawing =>
  ({ size }) => {
    // The scheme is read inside the drawing and not when `disc` is called, so pictures made at
    // load time still follow a change between light and dark. As this is a hook, the drawing may
    // only be called while rendering.
    const colors = getThemeColor(useQXColorScheme())
    // A radius of half the size makes the square a circle: size 90 gives a radius of 45 and,
    // below, an icon of 45 in the middle.
    const look = {
      width: size,
      height: size,
      borderRadius: size / 2,
      backgroundColor: isMain ? colors.buttonBackgroundColor : colors.secondaryButtonBackgroundColor,
    }
    return (
      <View style={[look, { alignItems: 'center', justifyContent: 'center' }]}>
        <Icon size={size * 0.5} color={isMain ? colors.buttonTitleColor : colors.highLightTextColor} />
      </View>
    )
  }

/**
 * Kept outside the component because `disc` returns a new function at each call. React takes a new
 * function for a different component type and would mount it afresh on every render.
 */
const pictures = {
  alexa: disc(Speaker),
  google: disc(House),
  smallProgram: disc(MessageCircle),
  tm: disc(Mic),
  bd: disc(Headphones),
  logo: disc(AudioLines, true),
}

/** The voice assistants and platforms with which the app works, under a title that can be pressed. */
export function QXSupportCard(props: Props) {
  const { title = '', onPress, children } = props
  const styles = cardStyles.use()
  // The fallback applies when `data` is missing; an empty array stays empty and gives an empty
  // grid. The separate callbacks such as `onAlexaPress` count only in this list, since entries in
  // `data` bring their own `onItemPress`.
  const data = props.data ?? [
    { name: 'Alexa', source: pictures.alexa, onItemPress: props.onAlexaPress },
    { name: 'Google', source: pictures.google, onItemPress: props.onGooglePress },
    { name: 'WeChat', source: pictures.smallProgram, onItemPress: props.onSmallProgramPress },
    { name: 'Tmall Genie', source: pictures.tm, onItemPress: props.onTmPress },
    { name: 'DuerOS', source: pictures.bd, onItemPress: props.onBdPress },
  ]
  // The name isn't drawn as text. It is handed on as the accessibility label, which tells a screen
  // reader which platform the icon stands for.
  const renderItem = ({ item }: { item: Platform }) => (
    <QXTouchableImage
      source={item.source}
      accessibilityLabel={item.name}
      onPress={item.onItemPress}
      style={styles.iconStyle}
    />
  )
  return (
    <View style={[styles.wrapStyle, props.wrapStyle]}>
      <QXTouchableText
        onPress={onPress}
        style={[styles.supportText, props.style]}
        textStyle={styles.supportTextStyle}
        rightIcon={DEVICE_SETTING_IMAGE.TEXT_ARROW}
        rightIconStyle={[styles.supportIconStyle, props.titleStyle]}
        rightImageProps
      >
        {title}
      </QXTouchableText>
      <QXTouchableImage
        source={pictures.logo}
        accessibilityLabel={title}
        onPress={onPress}
        style={styles.logo}
        wrapStyle={styles.logoWarpStyle}
      />
      <View style={styles.iconWarpBottomStyle}>
        <WrapGridView data={data} renderItem={props.renderItem ?? renderItem} style={styles.grid} />
      </View>
      {children}
    </View>
  )
}

/**
 * The logo is out of the layout's flow and stands above the card's top edge through its negative
 * `top`, so `overflow: 'hidden'` on the card would cut it. The title's `marginEnd` keeps it clear
 * of the logo: 240 units before scaling, against 28 + 126 = 154 for the logo and its distance from
 * the edge. A larger logo needs a larger margin there.
 */
const cardStyles = createStyles((colors) => ({
  wrapStyle: {
    marginHorizontal: HorizontalSize(30),
    marginVertical: VerticalSize(42),
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderColor,
    borderRadius: radius.card,
    backgroundColor: colors.appForegroundColor,
  },
  supportText: {
    marginStart: HorizontalSize(24),
    marginEnd: HorizontalSize(240),
    paddingTop: VerticalSize(30),
    paddingBottom: VerticalSize(70),
  },
  supportTextStyle: { ...typeStyle('heading'), color: colors.headerColor },
  supportIconStyle: { width: HorizontalSize(34), height: VerticalSize(34) },
  logoWarpStyle: { position: 'absolute', end: HorizontalSize(28), top: -VerticalSize(22) },
  logo: { width: HorizontalSize(126), height: HorizontalSize(120) },
  iconWarpBottomStyle: { flexDirection: 'row', marginStart: HorizontalSize(40), marginBottom: VerticalSize(34) },
  iconStyle: { width: HorizontalSize(90), height: VerticalSize(90), marginEnd: HorizontalSize(38) },
  grid: { flexShrink: 1, rowGap: VerticalSize(24) },
}))

/** The card's styles, in the present colour scheme. No page uses them. */
export const QXSupportCardStyles = followScheme(() => cardStyles.get())
