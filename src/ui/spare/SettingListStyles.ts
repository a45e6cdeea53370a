/*
 * Collects styles for the rows, titles, notes and buttons of settings lists. The sheet is built
 * from a scheme's colours, and the export reaches it through a function that calls `sheet.get()`,
 * not through an object fixed at load time.
 */
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { followScheme } from '../small/followScheme'

/**
 * Anything coloured has to be made inside this function, from `colors`; a colour taken outside
 * would stay the same in both schemes.
 */
const sheet = createStyles((colors) => {
  // The base of three entries. Where it is spread, the order counts: `deleteStyle` sets its radius
  // and background after it and so keeps just `overflow: 'hidden'`. `as const` keeps `'hidden'` a
  // literal type, as a plain `string` doesn't fit a style.
  const card = { overflow: 'hidden', borderRadius: radius.card, backgroundColor: colors.appForegroundColor } as const
  return {
    wrapViewStyle: { borderBottomWidth: 0, borderColor: colors.borderColor },
    nameStyle: { ...typeStyle('row'), color: colors.textColor, marginStart: 0 },
    valueStyle: {
      ...typeStyle('value'),
      color: colors.descColor,
      maxWidth: HorizontalSize(350),
      textAlign: 'right',
    },
    upgradingStyle: { ...typeStyle('value'), color: colors.highLightTextColor },
    clickIconStyle: { width: HorizontalSize(32), height: HorizontalSize(32) },
    switchIconStyle: { width: HorizontalSize(104), height: VerticalSize(54) },
    contentWrapStyle: card,
    listItemWrapStyle: { borderBottomWidth: 0 },
    titleStyle: {
      ...typeStyle('note'),
      color: colors.descColor,
      marginTop: VerticalSize(36),
      marginHorizontal: HorizontalSize(30),
      paddingBottom: VerticalSize(14),
    },
    bottomAppend: {
      ...typeStyle('note'),
      marginTop: VerticalSize(14),
      marginHorizontal: HorizontalSize(30),
      color: colors.descColor,
    },
    rightIconStyle: { width: HorizontalSize(32), height: HorizontalSize(32), marginEnd: HorizontalSize(24) },
    deleteStyle: {
      ...card,
      minHeight: 52,
      marginTop: VerticalSize(44),
      marginBottom: VerticalSize(60),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.round,
      backgroundColor: colors.errorBackgroundColor,
    },
    corpusPlatformWrapStyle: { ...card, flexDirection: 'row', justifyContent: 'space-around' },
    dialogBottomStyle: { flexDirection: 'row', marginBottom: VerticalSize(30) },
  }
})

/** Styles for lists of device settings, in the present colour scheme. */
export const SettingListStyles = followScheme(() => sheet.get())
