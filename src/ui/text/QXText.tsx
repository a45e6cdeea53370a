import { Text, type TextProps } from 'react-native'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { digits as evenDigits, type TextRole, typeColor, typeStyle } from '../../core/look/type'
import { followLanguage } from './followLanguage'

export interface QXTextProps extends Omit<TextProps, 'role'> {
  /** What the text is for. Decides its size, weight, line height and colour. */
  role?: TextRole
  /** Makes all digits equally wide, for times, percentages and counts. */
  digits?: boolean
  /** Level of a heading. The title of the page has 1. */
  level?: number
}

/** The text component of the whole app. */
export function QXText({ style, role, digits, level = 2, ...props }: QXTextProps) {
  const scheme = useQXColorScheme()
  const type = typeStyle(role ?? 'row')
  // texts that still bring a size of their own would be cut by another size's line height
  const font = role ? type : { fontSize: type.fontSize }
  const order = followLanguage(props.children, style)
  const isHeading = props.accessibilityRole === 'header'
  const hasFigures = typeof props.children !== 'string' || /\p{Nd}/u.test(props.children) // figures of equal width would pull "--" apart
  return (
    <Text
      {...(isHeading && ({ 'aria-level': level } as object))}
      {...props}
      style={[{ color: typeColor(role ?? 'row', scheme) }, font, digits && hasFigures && evenDigits, style, order]}
    />
  )
}
