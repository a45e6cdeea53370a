import { Text, type TextProps } from 'react-native'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { digits as evenDigits, type TextRole, typeColor, typeStyle } from '../../core/look/type'
import { followLanguage } from './followLanguage'

export interface QXTextProps extends Omit<TextProps, 'role'> {
  /** What the text is for; it brings size, weight, line height and colour. */
  role?: TextRole
  /** For times, percents and counts: figures of equal width. */
  digits?: boolean
  /** Of a heading: the page's own title has 1. */
  level?: number
}

export function QXText({ style, role, digits, level = 2, ...props }: QXTextProps) {
  const scheme = useQXColorScheme()
  const type = typeStyle(role ?? 'row')
  // texts that still bring a size of their own would be cut by another size's line height
  const voice = role ? type : { fontSize: type.fontSize }
  const order = followLanguage(props.children, style)
  const isHeading = props.accessibilityRole === 'header'
  const hasFigures = typeof props.children !== 'string' || /\p{Nd}/u.test(props.children) // figures of equal width would pull "--" apart
  return (
    <Text
      {...(isHeading && ({ 'aria-level': level } as object))}
      {...props}
      style={[{ color: typeColor(role ?? 'row', scheme) }, voice, digits && hasFigures && evenDigits, style, order]}
    />
  )
}
