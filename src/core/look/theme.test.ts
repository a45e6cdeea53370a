/*
 * Checks that text, button and icon colours stand out from the surfaces they lie on. The lists of
 * names are joined into pairs with a least contrast ratio, and the test looks the names up in one
 * scheme at a time. A changed tone is thus measured wherever a listed name uses it.
 */
import { colord, extend } from 'colord'
import a11y from 'colord/plugins/a11y'
import { expect, test } from 'vitest'
import { currentTheme, type ThemeColors } from './theme'

extend([a11y])
type Name = keyof ThemeColors

/**
 * `disableTxtColor` is left out, because its tone is the one that may be hard to read. A text
 * colour added here must reach 4.5 on all 17 surfaces.
 */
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
/**
 * These are opaque colours; the contrast of a translucent one would depend on what lies beneath.
 */
const surfaces: Name[] = [
  ...(['appBackgroundColor', 'appForegroundColor', 'itemBackgroundColor', 'cardOnlineBackgroundColor'] as const),
  ...(['cardOfflineBackgroundColor', 'settingListDisabledItemBackgroundColor', 'DialogBackColor'] as const),
  ...(['inputColor', 'buttonUnselectColor', 'secondaryButtonBackgroundColor', 'introImgBackcolor'] as const),
  ...(['actionSheetContainerBgColor', 'actionSheetContainerHeaderBgColor', 'errorBackgroundColor'] as const),
  ...(['fanLightSelectBgColor', 'deviceConsumptionHeaderColor', 'miravoModeBackgroundColor'] as const),
]
/**
 * White titles are paired only with their own fills: on the light `cardOnlineBackgroundColor`,
 * also white, their ratio would be 1.
 */
const buttons: [text: Name, surface: Name][] = [
  ['buttonTitleColor', 'buttonBackgroundColor'],
  ['buttonTitleColor', 'feedbackSubmitColor'],
  ['enableMiravoModeTextColor', 'enableMiravoModeBackgroundColor'],
]

/** Colours of icons and large values, which need less contrast than texts. */
const marks: Name[] = ['controlColor', 'highLightTextColor', 'errorTextColor', 'temperatureColor', 'humidityColor']

test.each(['light', 'dark'] as const)('texts and buttons have enough contrast on every surface (%s)', (scheme) => {
  const colors = currentTheme.themeColor[scheme]
  const pairWithSurfaces = (names: readonly Name[], least: number) =>
    names.flatMap((name) => surfaces.map((surface) => [name, surface, least] as const))
  // Per scheme this makes 3 + 30 × 17 + 5 × 17 = 598 pairs. `highLightTextColor` and
  // `errorTextColor` come up under both limits, so the stricter 4.5 decides.
  const pairs = [
    ...buttons.map((pair) => [...pair, 4.5] as const),
    ...pairWithSurfaces(texts, 4.5),
    ...pairWithSurfaces(marks, 3),
  ]
  const contrast = (name: Name, surface: Name) => colord(colors[surface]).contrast(colors[name])
  const faint = pairs.filter(([name, surface, least]) => contrast(name, surface) < least)
  expect(faint.map(([name, surface]) => `${name} on ${surface}: ${contrast(name, surface)}`)).toEqual([])
})
