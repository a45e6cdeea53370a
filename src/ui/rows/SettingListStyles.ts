/*
 * Builds one sheet of styles from the colours of a scheme and shares it under a single name. The
 * export gives `followScheme` a function that gets the sheet, not a sheet that was got once while
 * the module loaded.
 */
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { followScheme } from '../small/followScheme'

const sheet = createStyles((colors) => {
  // Used as it is for `contentWrapStyle` and spread into `deleteStyle` and
  // `corpusPlatformWrapStyle`, so a change here reaches all three. Keys that follow the spread win
  // over it.
  const framed = {
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.borderColor,
    backgroundColor: colors.appForegroundColor,
  }
  // `wrapViewStyle` has a margin at the start but padding at the end, so a line below it begins
  // level with the text and runs on to the far edge. Its border has a colour but no width: a style
  // laid over it needs to add only the width.
  return {
    wrapViewStyle: {
      paddingVertical: VerticalSize(34),
      marginStart: HorizontalSize(30),
      paddingEnd: HorizontalSize(30),
      borderBottomWidth: 0,
      borderColor: colors.borderColor,
    },
    nameStyle: { fontSize: Size(32), color: colors.textColor, marginStart: 0 },
    valueStyle: { fontSize: Size(26), color: colors.descColor, maxWidth: HorizontalSize(350), textAlign: 'right' },
    upgradingStyle: { fontSize: Size(26), color: colors.highLightTextColor },
    clickIconStyle: { width: Size(30), height: Size(30) },
    switchIconStyle: { width: Size(104), height: Size(54), paddingHorizontal: HorizontalSize(5) },
    contentWrapStyle: framed,
    listItemWrapStyle: { borderBottomWidth: 0, paddingVertical: VerticalSize(30) },
    titleStyle: {
      fontSize: Size(26),
      color: colors.descColor,
      marginTop: VerticalSize(30),
      marginStart: HorizontalSize(30),
      paddingBottom: VerticalSize(20),
    },
    bottomAppend: { marginTop: VerticalSize(30), color: colors.descColor },
    rightIconStyle: { width: VerticalSize(30), height: HorizontalSize(30), marginEnd: HorizontalSize(25) },
    deleteStyle: {
      ...framed,
      marginTop: VerticalSize(44),
      marginBottom: VerticalSize(60),
      alignItems: 'center',
      justifyContent: 'center',
    },
    corpusPlatformWrapStyle: { ...framed, flexDirection: 'row', justifyContent: 'space-around' },
    dialogBottomStyle: { flexDirection: 'row', marginBottom: VerticalSize(30) },
  }
})

/** The looks that all device-setting screens share, in the scheme in force. */
export const SettingListStyles = followScheme(() => sheet.get())
