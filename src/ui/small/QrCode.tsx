import { create } from 'qrcode'
import { View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { createStyles } from '../../core/look/createStyles'
import { radius } from '../../core/look/type'

const margin = 2 // cameras need some white around it

interface Props {
  text: string
  /** For screen readers. */
  name: string
}

/** A QR code that fills the width. It is black on white in every scheme, as cameras can't read others. */
export function QrCode({ text, name }: Props) {
  const styles = codeStyles.use()
  const { data, size } = create(text, { errorCorrectionLevel: 'M' }).modules
  const cells = Array.from(data).flatMap((isDark, place) =>
    isDark ? `M${(place % size) + margin} ${Math.floor(place / size) + margin}h1v1h-1z` : [],
  )
  const side = size + 2 * margin
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={name} style={styles.code}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${side} ${side}`}>
        <Path d={cells.join('')} fill="#000000" />
      </Svg>
    </View>
  )
}

const codeStyles = createStyles(() => ({
  code: { width: '100%', aspectRatio: 1, borderRadius: radius.field, backgroundColor: '#ffffff' },
}))
