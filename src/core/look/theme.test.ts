import { colord, extend } from 'colord'
import a11y from 'colord/plugins/a11y'
import { expect, test } from 'vitest'
import { currentTheme, type ThemeColors } from './theme'

extend([a11y])
type Name = keyof ThemeColors

const texts: Name[] = [
  ...(['textColor', 'headerColor', 'pickerList', 'progressBarTopTextColor', 'actionSheetTitleColor'] as const),
  ...(['descColor', 'descTextColor', 'sceneTipTextColor', 'uploadScreenTips', 'buttonUnselectTextColor'] as const),
  ...(['placeholderColor', 'LoginplaceholderColor', 'offlineTextColor', 'disableColor'] as const),
  ...(['messageCenterSectionTitleColor', 'messageEmptyDataTipColor', 'colorModeDisSelectTextColor'] as const),
  ...(['highLightTextColor', 'focusUsColor', 'actionSheetComfirmTextColor', 'colorModeSelectTextColor'] as const),
  ...(['bottomTabSelectedText', 'bottomTabDisableSelectedText', 'durationTimerStartTimerText'] as const),
  ...(['errorTextColor', 'tipsTextColor', 'feedbackSuccessColor', 'feedbackSuccessWord'] as const),
  ...(['powerNumberColdColor', 'miravoModeTextColor'] as const),
]
const surfaces: Name[] = [
  ...(['appBackgroundColor', 'appForegroundColor', 'itemBackgroundColor', 'cardOnlineBackgroundColor'] as const),
  ...(['cardOfflineBackgroundColor', 'settingListDisabledItemBackgroundColor', 'DialogBackColor'] as const),
  ...(['inputColor', 'buttonUnselectColor', 'secondaryButtonBackgroundColor', 'introImgBackcolor'] as const),
  ...(['actionSheetContainerBgColor', 'actionSheetContainerHeaderBgColor', 'errorBackgroundColor'] as const),
  ...(['fanLightSelectBgColor', 'deviceConsumptionHeaderColor', 'miravoModeBackgroundColor'] as const),
]
const buttons: [text: Name, surface: Name][] = [
  ['buttonTitleColor', 'buttonBackgroundColor'],
  ['buttonTitleColor', 'feedbackSubmitColor'],
  ['enableMiravoModeTextColor', 'enableMiravoModeBackgroundColor'],
]

test.each(['light', 'dark'] as const)('every text can be read on every surface (%s)', (scheme) => {
  const colors = currentTheme.themeColor[scheme]
  const pairs = [...buttons, ...texts.flatMap((text) => surfaces.map((surface) => [text, surface] as const))]
  const contrast = ([text, surface]: readonly [Name, Name]) => colord(colors[surface]).contrast(colors[text])
  expect(pairs.filter((pair) => contrast(pair) < 4.5).map((pair) => `${pair.join(' on ')}: ${contrast(pair)}`)).toEqual(
    [],
  )
})
