import { getFontSize, VerticalSize, HorizontalSize } from './measures'

/** The tones of the app, in the light and the dark scheme: a calm green for accents, and greys that go with it. */
const tones = {
  ink: ['#17211E', '#F2F5F4'],
  soft: ['#56615C', '#A3AEA9'], // second lines and descriptions
  faint: ['#616C67', '#94A09B'], // placeholders, unselected tabs, what is offline
  disabled: ['#808A85', '#74807B'], // the one text that may be hard to read
  accent: ['#0C7761', '#52CFB0'],
  accentFill: ['#0C7761', '#12806A'], // carries white text
  accentTint: ['#E6F1ED', '#17302A'],
  lit: ['#D8EFE6', '#153B31'], // the tile of what is on
  error: ['#C2362B', '#FF8A7D'],
  warning: ['#8A5A00', '#F0C46A'],
  white: ['#FFFFFF', '#FFFFFF'],
  page: ['#F4F6F4', '#0E1211'],
  card: ['#FFFFFF', '#1A201E'],
  raised: ['#FFFFFF', '#222927'], // dialogs and sheets
  sunken: ['#EEF1EF', '#222927'], // fields and unselected choices
  quiet: ['#ECEFED', '#151A18'], // what can't be used now
  line: ['#E2E6E3', '#2C3431'],
  hairline: ['#E8EBE9', '#262D2B'],
  night: ['#2E3033', '#171A1B'], // behind a lamp that is off
} as const

/** The colours by purpose, for the light and the dark scheme. */
const palette = {
  textColor: tones.ink,
  borderColor: tones.line,
  controlColor: ['#7F8B85', '#74807B'], // edges that must be seen: fields, tracks, switches that are off
  descColor: tones.soft,
  appForegroundColor: tones.card,
  appBackgroundColor: tones.page,
  headerColor: tones.ink,
  introImgBackcolor: tones.accentTint,
  itemBackgroundColor: tones.card,
  focusUsColor: tones.accent,
  placeholderColor: tones.faint,
  highLightTextColor: tones.accent,
  DialogBackColor: tones.raised,
  cardOnlineBackgroundColor: tones.card,
  inputColor: tones.sunken,
  pairButtonBackgroundColor: tones.accentTint,
  whiteOrBlack: ['#FFFFFF', '#000000'],
  buttonTitleColor: tones.white,
  circleBackColor: tones.line,
  pairCircleFillColor: tones.page,
  descTextColor: tones.soft,
  brightPickerFillColor: tones.raised,
  pairButtonBorderColor: tones.accent,
  deviceDetailBg: tones.page,
  offlineTextColor: tones.faint,
  actionSheetComfirmTextColor: tones.accent,
  disableColor: tones.faint,
  cardOfflineBackgroundColor: tones.quiet,
  cardLitBackgroundColor: tones.lit,
  veilColor: ['rgba(23,33,30,0.05)', 'rgba(255,255,255,0.08)'], // lies on pages of any colour
  maskBackgroundColor: ['rgba(13,19,17,0.45)', 'rgba(0,0,0,0.6)'],
  errorTextColor: tones.error,
  indicatorColor: tones.accent,
  indicatorMaskColor: ['rgba(12,119,97,0.08)', 'rgba(82,207,176,0.12)'],
  buttonBackgroundColor: tones.accentFill,
  durationTimerStartTimerText: tones.accent,
  progressBarTopTextColor: tones.ink,
  bottomButtonBackColor: tones.card,
  skeletonViewBackgroundColor: ['#E6EAE7', '#222927'],
  skeletonContainerBackgroundColor: tones.page,
  setTempItemBorderColor: tones.line,
  deviceConsumptionHeaderColor: tones.accentTint,
  bottomTabSelectedText: tones.accent,
  blueLinkingDialogBackground: tones.raised,
  tipsTextColor: tones.warning,
  buttonUnselectColor: tones.sunken,
  buttonUnselectTextColor: tones.soft,
  feedbackSubmitColor: tones.accentFill,
  feedbackSubmitBorder: tones.accentFill,
  settingListDisabledItemBackgroundColor: tones.quiet,
  errorBackgroundColor: ['#FBEAE8', '#3A1D1A'],
  disableTxtColor: tones.disabled,
  miravoModeBackgroundColor: tones.sunken,
  enableMiravoModeBackgroundColor: tones.accentFill,
  enableMiravoModeTextColor: tones.white,
  miravoModeTextColor: tones.soft,
  uploadScreenTips: tones.soft,
  pickerList: tones.ink,
  bottomTabDisableSelectedText: tones.faint,
  ToastBackColor: ['rgba(23,33,30,0.92)', 'rgba(58,68,64,0.96)'],
  headerContainColor: tones.page,
  deviceDetailHeader: tones.page,
  actionSheetTitleColor: tones.ink,
  colorModeSelectTextColor: tones.accent,
  colorModeDisSelectTextColor: tones.soft,
  sceneTipTextColor: tones.soft,
  bottomButtonBorderColor: tones.line,
  LoginplaceholderColor: tones.faint,
  feedbackSuccessColor: tones.accent,
  feedbackSuccessWord: tones.ink,
  fanLightSelectBorderColor: tones.accent,
  fanLightSelectBgColor: tones.accentTint,
  fanLightUnSelectBorderColor: tones.line,
  fanLightUnSelectBgColor: tones.card,
  closeStateBackgroundColor: tones.night,
  powerNumberColdColor: ['#2A6BB0', '#7FB6EE'],
  temperatureColor: ['#BD6F00', '#F0971E'], // icons and lines, not texts
  humidityColor: ['#3A86D4', '#77B7FF'],
  lightColdColor: ['#CFE4FF', '#CFE4FF'],
  closeDetailBackgroundColor: tones.night,
  separatorColor: tones.hairline,
  actionSheetContainerHeaderBgColor: tones.raised,
  actionSheetContainerBgColor: ['#F4F6F4', '#151A18'],
  itemBorderColor: tones.hairline,
  backgroundColor: tones.page,
  disableBtnBg: ['#DDE2DF', '#2A3230'],
  matterSwitchBackgroundColor: tones.sunken,
  customBackgroundColor: tones.card,
  secondaryButtonBackgroundColor: tones.accentTint,
  messageCenterSectionTitleColor: tones.soft,
  messageEmptyDataTipColor: tones.faint,
} as const

export type Scheme = 'light' | 'dark'
export type ThemeColors = Record<keyof typeof palette, string>

/** The colours of one scheme: 0 is light, 1 dark. */
const column = (index: 0 | 1) =>
  Object.fromEntries(Object.entries(palette).map(([name, pair]) => [name, pair[index]])) as ThemeColors

const themeColor: Record<Scheme, ThemeColors> = { light: column(0), dark: column(1) }

const { borderColor, descColor, appForegroundColor, textColor, highLightTextColor, buttonBackgroundColor } =
  themeColor.light
const { headerColor, disableColor, appBackgroundColor, errorTextColor, descTextColor, lightColdColor } =
  themeColor.light

/** Colours that are the same in both schemes; for drawings and badges, not for text on a scheme's surface. */
const color = {
  borderColor,
  descColor,
  appForegroundColor,
  textColor,
  highLightTextColor,
  buttonBackgroundColor,
  headerColor,
  disableColor,
  appBackgroundColor,
  errorTextColor,
  warnTextColor: themeColor.light.tipsTextColor,
  descOpacity: 'rgba(86,97,92,0.6)',
  descTextColor,
  lightColdColor,
  lightWarmColor: '#FFD9A0',
  batteryLowerColor: '#C2362B',
  batteryHigherColor: '#2E9D5B',
  batteryBottomColor: '#D4DAD7',
}

/** A text style; `size` is in design pixels. */
const text = (size: number, tone: string) => ({ fontSize: getFontSize(size), color: tone })
/** Size and colour of each text style that is the same in both schemes. */
const fixed = {
  headerText: [38, 'headerColor'],
  disableHeaderText: [38, 'disableColor'],
  headerButtonText: [30, 'headerColor'],
  contentText: [32, 'textColor'],
  descText: [26, 'descColor'],
  listButtonText: [34, 'highLightTextColor'],
  listButtonErrorText: [34, 'errorTextColor'],
  buttonText: [34, 'appForegroundColor'],
  buttonDisableText: [34, 'headerColor'],
  bottomTabSelectedText: [20, 'highLightTextColor'],
  bottomTabDisSelectedText: [20, 'textColor'],
  noticeText: [24, 'warnTextColor'],
  loadingText: [24, 'appForegroundColor'],
  descOpacityText: [24, 'descOpacity'],
  cancelText: [34, 'disableColor'],
  messageListTitleText: [28, 'textColor'],
  messageListContentText: [30, 'textColor'],
  messageBottomText: [20, 'descColor'],
  innerLockDesText: [24, 'textColor'],
  innerLockOutletText: [24, 'headerColor'],
} as const satisfies Record<string, readonly [number, keyof typeof color]>

type TextStyle = ReturnType<typeof text>

/** Text styles are read when they are used, so that they follow the width of the screen. */
const fontText = Object.defineProperties(
  {
    getThemeContextText: (scheme: Scheme) => text(32, themeColor[scheme].textColor),
    getThemeDescText: (scheme: Scheme) => text(26, themeColor[scheme].descColor),
    getBottomTabSelectedText: (scheme: Scheme) => text(20, themeColor[scheme].bottomTabSelectedText),
    getBottomTabDisableSelectedText: (scheme: Scheme) => text(20, themeColor[scheme].bottomTabDisableSelectedText),
    getThemeLoadingText: (_scheme: Scheme) => text(24, 'white'),
  },
  {
    ...Object.fromEntries(
      Object.entries(fixed).map(([name, [size, tone]]) => [
        name,
        { enumerable: true, get: () => text(size, color[tone]) },
      ]),
    ),
    messageSectionTitleText: { enumerable: true, get: () => text(30, '#888888') },
  },
) as {
  getThemeContextText(scheme: Scheme): TextStyle
  getThemeDescText(scheme: Scheme): TextStyle
  getBottomTabSelectedText(scheme: Scheme): TextStyle
  getBottomTabDisableSelectedText(scheme: Scheme): TextStyle
  getThemeLoadingText(scheme: Scheme): TextStyle
} & Readonly<Record<keyof typeof fixed | 'messageSectionTitleText', TextStyle>>

/** The size of an icon, from design pixels. */
const icon = (width: number, height: number) => ({
  get width() {
    return HorizontalSize(width)
  },
  get height() {
    return HorizontalSize(height)
  },
})

/** The colours, text styles and sizes of the app. */
export const currentTheme = {
  color,
  themeColor,
  fontText,
  imageSize: {
    headerIcon: icon(36, 36),
    homeIcon: icon(50, 50),
    pairIcon: icon(70, 60),
    normalIcon: icon(40, 40),
    LargeIcon: icon(80, 80),
    warnIcon: icon(106, 106),
  },
  margin: {
    margin: {},
    marginHorizontal: {},
    marginVertical: {},
    marginTop: {
      get dialogImage() {
        return VerticalSize(30)
      },
      get dialogContentMarginTop() {
        return VerticalSize(40)
      },
    },
    marginBottom: {
      get dialogContentMarginBottom() {
        return VerticalSize(40)
      },
    },
    marginLeft: {},
    marginRight: {},
  },
  padding: {
    padding: {},
    paddingHorizontal: {},
    paddingVertical: {},
    paddingTop: {},
    paddingBottom: {},
    paddingLeft: {},
    paddingRight: {},
  },
}
