import type { StackHeaderLeftProps, StackNavigationOptions } from '@react-navigation/stack'
import type { ReactNode } from 'react'
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { getThemeColor, type Scheme, SchemeContext, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { screenWidth, VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { QXText } from '../text/QXText'
import {
  EmptySide,
  HeaderBackButton,
  HeaderRightImageButton,
  HeaderRightTextButton,
  type ImageProps,
  type TextProps,
} from './parts'
import { maxHeaderFontScale, QXHeaderStyles } from './QXHeaderStyles'
import { StatusBarScheme } from './statusBar'

/** Options of a header, for `navigation.setOptions` or the `navigationOptions` of a screen. */
export type HeaderOptions = StackNavigationOptions
type LeftSlot = (props: Pick<StackHeaderLeftProps, 'onPress'>) => ReactNode

interface Common {
  centerText?: string
  /** Called by the back button, instead of going back. */
  onLeftComponentPress?(): void
  /** The colour scheme of the header, if it isn't that of the app. */
  theme?: Scheme
}

interface Look {
  theme?: Scheme
  /** A dark header never has a line below it. */
  underline?: boolean
  isTransparent?: boolean
  /** A colour of the scheme in place of the usual background. */
  color?: 'appBackgroundColor' | 'deviceDetailHeader'
  style?: StyleProp<ViewStyle>
}

function Background({ theme, underline, isTransparent, color, style }: Look) {
  const scheme = useQXColorScheme()
  const styles = QXHeaderStyles.get(theme ?? scheme)
  const colors = getThemeColor(theme ?? scheme)
  return (
    <View
      style={[
        { flex: 1 },
        underline && (theme ?? scheme) === 'light' ? styles.headerStyleWithUnderline : styles.headerStyle,
        color && { backgroundColor: colors[color] },
        isTransparent && { backgroundColor: 'transparent' },
        style,
      ]}
    />
  )
}

function Title({ text, theme, style }: { text?: string; theme?: Scheme; style?: StyleProp<TextStyle> }) {
  const scheme = useQXColorScheme()
  if (!text) return null
  return (
    <QXText
      accessibilityRole="header"
      level={1}
      numberOfLines={2}
      maxFontSizeMultiplier={maxHeaderFontScale}
      style={[QXHeaderStyles.get(theme ?? scheme).headerTitleStyle, style]}
    >
      {text}
    </QXText>
  )
}

interface Parts extends Look {
  left: LeftSlot
  right?: () => ReactNode
  title?: string
  titleStyle?: StyleProp<TextStyle>
}

/** Makes the options of a header. Its parts read the colour scheme when they are rendered, so that it may change later. */
const buildOptions = ({ left, right, title = '', titleStyle, ...look }: Parts): HeaderOptions => ({
  headerShown: true,
  headerTransparent: look.isTransparent ?? false,
  headerTitleAlign: 'center',
  headerShadowVisible: false,
  title,
  headerTitle: ({ children }) => <Title text={children} theme={look.theme} style={titleStyle} />,
  // a long title gives way to the buttons beside it and takes a second line
  headerTitleContainerStyle: { flexShrink: 1, maxWidth: '100%', marginHorizontal: 8 },
  headerLeftContainerStyle: { flexBasis: 'auto' },
  // without a right part the title gets all of its room: a little less would already break the line
  headerRightContainerStyle: { flexBasis: 'auto', flexShrink: right ? 0 : 1e7, minWidth: 8 },
  headerBackground: () => (
    <>
      <Background {...look} />
      {look.theme && (
        <SchemeContext value={look.theme}>
          <StatusBarScheme />
        </SchemeContext>
      )}
    </>
  ),
  headerLeft: left,
  headerRight: right ?? (() => <EmptySide />),
})

/** Makes the back button of a header. */
const backButton =
  (onLeftComponentPress?: () => void, theme?: Scheme): LeftSlot =>
  ({ onPress }) => <HeaderBackButton {...{ onLeftComponentPress, onPress }} customTheme={theme} />
const noBack: LeftSlot = () => <EmptySide />

type RightImage = Common &
  (ImageProps | { rightComponentImage?: undefined }) & {
    customBackgroundColor?: StyleProp<ViewStyle>
  }
interface RightText extends TextProps, Common {
  centerTextStyle?: StyleProp<TextStyle>
  /** Replaces the back button. */
  headerLeft?: LeftSlot
}

/** Headers for `navigation.setOptions`. Their names say what is at the sides. */
export const QXHeader = {
  QXNavigationHeaderWithoutRightComponent: (options: Common & { headerTransparent?: boolean }): HeaderOptions =>
    buildOptions({
      left: backButton(options.onLeftComponentPress, options.theme),
      title: options.centerText,
      theme: options.theme,
      isTransparent: options.headerTransparent,
    }),

  QXNavigationHeaderWithRightImage: (options: RightImage): HeaderOptions =>
    buildOptions({
      left: backButton(options.onLeftComponentPress, options.theme),
      right: options.rightComponentImage ? () => <HeaderRightImageButton {...options} /> : undefined,
      title: options.centerText,
      theme: options.theme,
      style: options.customBackgroundColor,
    }),

  QXNavigationHeaderWithRightText: (options: RightText): HeaderOptions =>
    buildOptions({
      left: options.headerLeft ?? backButton(options.onLeftComponentPress, options.theme),
      right: options.rightComponentText
        ? () => (
            <SchemeContext value={options.theme}>
              <HeaderRightTextButton {...options} />
            </SchemeContext>
          )
        : undefined,
      title: options.centerText,
      titleStyle: options.centerTextStyle,
      theme: options.theme,
    }),

  QXOnlyBackEventHeader: (options: Omit<Common, 'centerText'> & { hideUnderline?: boolean }): HeaderOptions =>
    buildOptions({
      left: backButton(options.onLeftComponentPress, options.theme),
      theme: options.theme,
      underline: !options.hideUnderline,
    }),

  QXOnlyRightTextHeader: (
    options: TextProps & { headerStyle?: StyleProp<ViewStyle>; headerTransparent?: boolean },
  ): HeaderOptions => ({
    ...buildOptions({
      left: noBack,
      right: () => <HeaderRightTextButton {...options} />,
      isTransparent: true,
      style: options.headerStyle,
    }),
    headerTransparent: options.headerTransparent ?? false,
  }),

  QXNoBackHeaderWithRightImage: (
    options: ImageProps & Omit<Common, 'onLeftComponentPress'> & { hideUnderline?: boolean },
  ): HeaderOptions =>
    buildOptions({
      left: noBack,
      right: () => <HeaderRightImageButton {...options} />,
      title: options.centerText,
      theme: options.theme,
      underline: !options.hideUnderline,
    }),

  /** The header of device pages, with the title beside the back arrow. */
  QXDeviceDetailHeader: (options: Common & { rightComponent?: ReactNode }): HeaderOptions =>
    buildOptions({
      left: (props) => <DetailLeft {...options} onPress={props.onPress} />,
      right: options.rightComponent ? () => options.rightComponent : undefined,
      theme: options.theme,
      color: 'deviceDetailHeader',
    }),
}

/** A header with a title, and any component at its end. */
export const headerOptionsWithRightComponent = (
  options: Common & { rightComponent?: ReactNode; customBackgroundColor?: StyleProp<ViewStyle> },
): HeaderOptions =>
  buildOptions({
    left: backButton(options.onLeftComponentPress),
    right: options.rightComponent ? () => options.rightComponent : undefined,
    title: options.centerText,
    style: options.customBackgroundColor,
  })

/** The back arrow with the title beside it, for the header of device pages. */
function DetailLeft({ onLeftComponentPress, onPress, centerText, theme }: Common & { onPress?(): void }) {
  const appScheme = useQXColorScheme()
  const scheme = theme ?? appScheme
  return (
    <View style={{ flex: 1, height: VerticalSize(100), flexDirection: 'row', alignItems: 'center' }}>
      <HeaderBackButton {...{ onLeftComponentPress, onPress }} customTheme={scheme} />
      {!!centerText && (
        <QXText
          accessibilityRole="header"
          level={1}
          numberOfLines={1}
          style={{
            maxWidth: screenWidth() / 2,
            color: getThemeColor(scheme).headerColor,
            ...typeStyle('title'),
          }}
        >
          {centerText}
        </QXText>
      )}
    </View>
  )
}
