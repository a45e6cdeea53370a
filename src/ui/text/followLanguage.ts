import type { StyleProp, TextStyle } from 'react-native'

/** Phones align and order texts by themselves. */
export const followLanguage = (_content: unknown, _style: StyleProp<TextStyle>): TextStyle | undefined => undefined
