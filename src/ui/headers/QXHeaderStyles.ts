import { StyleSheet } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'

export const headerStyles = createStyles((colors) => {
  const side = {
    minWidth: HorizontalSize(120),
    minHeight: 44,
    justifyContent: 'center',
    paddingVertical: VerticalSize(20),
  } as const
  return {
    headerTitleStyle: {
      flexShrink: 1,
      color: colors.headerColor,
      fontSize: Size(34),
      fontWeight: '600',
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
    rightComponentContainer: { ...side, alignItems: 'flex-end', paddingEnd: HorizontalSize(30) },
    rightComponentImageStyle: { width: Size(44), height: Size(44) },
    rightComponentTextStyle: { color: colors.headerColor, fontSize: Size(30), fontWeight: '500' },
  }
})

/** For screens that draw a header of their own; read while drawing, so that they follow the scheme. */
export const QXHeaderStyles = new Proxy({} as ReturnType<typeof headerStyles.get>, {
  get: (_, name) => headerStyles.get()[name as keyof ReturnType<typeof headerStyles.get>],
})
