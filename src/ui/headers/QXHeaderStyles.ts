/*
 * Gives the header parts one set of themed styles: the function below turns a scheme's colours
 * into styles, which components fetch with `use()` while rendering. Both sides start from the same
 * minimum width, which helps a title between them stay centred.
 */
import { StyleSheet } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'

/** Limits the font scale of the phone in headers, as their height is fixed. */
export const maxHeaderFontScale = 1.3

/** Styles of all headers, also for screens that draw their own: `QXHeaderStyles.use()`. */
export const QXHeaderStyles = createStyles((colors) => {
  // Each container spreads this first, then adds its own alignment and padding. `as const` keeps
  // 'center' a literal type, as `string` would not fit a style.
  const side = {
    minWidth: HorizontalSize(120),
    minHeight: 44,
    justifyContent: 'center',
    paddingVertical: VerticalSize(20),
  } as const
  // `hidden` works by opacity, so a busy button's text keeps its space; `ring` is laid over it at
  // the container's end padding, 30.
  return {
    headerTitleStyle: {
      flexShrink: 1,
      ...typeStyle('title'),
      color: colors.headerColor,
      textAlign: 'center',
    },
    headerStyle: { backgroundColor: colors.headerContainColor },
    headerStyleWithUnderline: {
      backgroundColor: colors.headerContainColor,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.borderColor,
    },
    leftComponentContainer: { ...side, alignItems: 'flex-start', paddingStart: HorizontalSize(30) },
    leftComponentImageStyle: { width: HorizontalSize(44), height: HorizontalSize(44) },
    rightComponentContainer: {
      ...side,
      alignItems: 'flex-end',
      paddingStart: HorizontalSize(12),
      paddingEnd: HorizontalSize(30),
    },
    rightComponentImageStyle: { width: Size(44), height: Size(44) },
    rightComponentTextStyle: { ...typeStyle('body'), color: colors.highLightTextColor, fontWeight: '600' },
    hidden: { opacity: 0 },
    ring: { position: 'absolute', end: HorizontalSize(30) },
  }
})
