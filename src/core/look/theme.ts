import { Size, VerticalSize, HorizontalSize } from './measures'

/** Each colour by what it is for: light, dark. One accent, a green calm enough to live with; all else is its neutral. */
const palette = {
  textColor: ['#17211E', '#F2F5F4'],
  borderColor: ['#E2E6E3', '#2C3431'],
  descColor: ['#64706B', '#9CA8A3'],
  appForegroundColor: ['#FFFFFF', '#1A201E'],
  appBackgroundColor: ['#F4F6F4', '#0E1211'],
  headerColor: ['#17211E', '#F2F5F4'],
  introImgBackcolor: ['#E6F1ED', '#16231F'],
  itemBackgroundColor: ['#FFFFFF', '#1A201E'],
  focusUsColor: ['#0D7A63', '#52CFB0'],
  placeholderColor: ['#737E79', '#86928D'],
  highLightTextColor: ['#0D7A63', '#52CFB0'],
  DialogBackColor: ['#FFFFFF', '#222927'],
  cardOnlineBackgroundColor: ['#FFFFFF', '#1D2422'],
  inputColor: ['#EEF1EF', '#222927'],
  pairButtonBackgroundColor: ['#E6F1ED', '#17302A'],
  whiteOrBlack: ['#FFFFFF', '#000000'],
  buttonTitleColor: ['#FFFFFF', '#FFFFFF'],
  circleBackColor: ['#E2E6E3', '#2C3431'],
  pairCircleFillColor: ['#F4F6F4', '#141918'],
  descTextColor: ['#64706B', '#9CA8A3'],
  brightPickerFillColor: ['#FFFFFF', '#222927'],
  pairButtonBorderColor: ['#0D7A63', '#52CFB0'],
  deviceDetailBg: ['#F4F6F4', '#0E1211'],
  offlineTextColor: ['#6B7671', '#8C9893'],
  actionSheetComfirmTextColor: ['#0D7A63', '#52CFB0'],
  disableColor: ['#A3ACA8', '#5C6863'],
  cardOfflineBackgroundColor: ['#E9ECEA', '#151A18'],
  maskBackgroundColor: ['rgba(13,19,17,0.45)', 'rgba(0,0,0,0.6)'],
  errorTextColor: ['#C2362B', '#FF8A7D'],
  indicatorColor: ['#0D7A63', '#52CFB0'],
  indicatorMaskColor: ['rgba(13,122,99,0.08)', 'rgba(82,207,176,0.12)'],
  buttonBackgroundColor: ['#0D7A63', '#12806A'],
  durationTimerStartTimerText: ['#0D7A63', '#52CFB0'],
  progressBarTopTextColor: ['#17211E', '#F2F5F4'],
  bottomButtonBackColor: ['#FFFFFF', '#1A201E'],
  skeletonViewBackgroundColor: ['#E6EAE7', '#222927'],
  skeletonContainerBackgroundColor: ['#F4F6F4', '#0E1211'],
  setTempItemBorderColor: ['#E2E6E3', '#2C3431'],
  deviceConsumptionHeaderColor: ['#E6F1ED', '#17302A'],
  bottomTabSelectedText: ['#0D7A63', '#52CFB0'],
  blueLinkingDialogBackground: ['#FFFFFF', '#222927'],
  tipsTextColor: ['#8A5A00', '#F0C46A'],
  buttonUnselectColor: ['#E9ECEA', '#2A3230'],
  buttonUnselectTextColor: ['#4E5A55', '#B4BFBA'],
  feedbackSubmitColor: ['#0D7A63', '#12806A'],
  feedbackSubmitBorder: ['#0D7A63', '#12806A'],
  settingListDisabledItemBackgroundColor: ['#F0F2F0', '#161B19'],
  errorBackgroundColor: ['#FBEAE8', '#3A1D1A'],
  disableTxtColor: ['#8B9590', '#6F7B76'],
  miravoModeBackgroundColor: ['#EEF1EF', '#222927'],
  enableMiravoModeBackgroundColor: ['#0D7A63', '#12806A'],
  enableMiravoModeTextColor: ['#FFFFFF', '#FFFFFF'],
  miravoModeTextColor: ['#4E5A55', '#B4BFBA'],
  uploadScreenTips: ['#64706B', '#9CA8A3'],
  pickerList: ['#17211E', '#F2F5F4'],
  bottomTabDisableSelectedText: ['#64706B', '#8C9893'],
  ToastBackColor: ['rgba(23,33,30,0.92)', 'rgba(58,68,64,0.96)'],
  headerContainColor: ['#F4F6F4', '#0E1211'],
  deviceDetailHeader: ['#F4F6F4', '#0E1211'],
  actionSheetTitleColor: ['#17211E', '#F2F5F4'],
  colorModeSelectTextColor: ['#0D7A63', '#52CFB0'],
  colorModeDisSelectTextColor: ['#64706B', '#9CA8A3'],
  sceneTipTextColor: ['#64706B', '#9CA8A3'],
  bottomButtonBorderColor: ['#E2E6E3', '#2C3431'],
  LoginplaceholderColor: ['#737E79', '#86928D'],
  feedbackSuccessColor: ['#0D7A63', '#52CFB0'],
  feedbackSuccessWord: ['#17211E', '#F2F5F4'],
  fanLightSelectBorderColor: ['#0D7A63', '#52CFB0'],
  fanLightSelectBgColor: ['#E6F1ED', '#17302A'],
  fanLightUnSelectBorderColor: ['#E2E6E3', '#2C3431'],
  fanLightUnSelectBgColor: ['#FFFFFF', '#1D2422'],
  closeStateBackgroundColor: ['#37393C', '#171A1B'],
  powerNumberColdColor: ['#2C6FB7', '#7FB6EE'],
  lightColdColor: ['#CFE4FF', '#CFE4FF'],
  closeDetailBackgroundColor: ['#37393C', '#171A1B'],
  separatorColor: ['#E8EBE9', '#262D2B'],
  actionSheetContainerHeaderBgColor: ['#FFFFFF', '#222927'],
  actionSheetContainerBgColor: ['#F4F6F4', '#1A201E'],
  itemBorderColor: ['#E8EBE9', '#262D2B'],
  backgroundColor: ['#F4F6F4', '#0E1211'],
  disableBtnBg: ['#DDE2DF', '#2A3230'],
  matterSwitchBackgroundColor: ['#EEF1EF', '#222927'],
  customBackgroundColor: ['#FFFFFF', '#1A201E'],
  secondaryButtonBackgroundColor: ['#E6F1ED', '#21352F'],
  messageCenterSectionTitleColor: ['#64706B', '#9CA8A3'],
  messageEmptyDataTipColor: ['#737E79', '#86928D'],
} as const

export type Scheme = 'light' | 'dark'
export type ThemeColors = Record<keyof typeof palette, string>

const column = (index: 0 | 1) =>
  Object.fromEntries(Object.entries(palette).map(([name, pair]) => [name, pair[index]])) as ThemeColors

const themeColor: Record<Scheme, ThemeColors> = { light: column(0), dark: column(1) }

/** Colours that are the same in both schemes; for drawings and badges, not for text on a scheme's surface. */
const color = {
  borderColor: '#E2E6E3',
  descColor: '#64706B',
  appForegroundColor: '#FFFFFF',
  textColor: '#17211E',
  highLightTextColor: '#0D7A63',
  buttonBackgroundColor: '#0D7A63',
  headerColor: '#17211E',
  disableColor: '#A3ACA8',
  appBackgroundColor: '#F4F6F4',
  errorTextColor: '#C2362B',
  warnTextColor: '#8A5A00',
  descOpacity: 'rgba(100,112,107,0.6)',
  descTextColor: '#64706B',
  lightColdColor: '#CFE4FF',
  lightWarmColor: '#FFD9A0',
  batteryLowerColor: '#C2362B',
  batteryHigherColor: '#2E9D5B',
  batteryBottomColor: '#D4DAD7',
}

const text = (size: number, tone: string) => ({ fontSize: Size(size), color: tone })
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

const icon = (width: number, height: number) => ({
  get width() {
    return HorizontalSize(width)
  },
  get height() {
    return HorizontalSize(height)
  },
})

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
