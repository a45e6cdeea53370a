import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { useDetail } from '../../../things/detail/detailContext'
import { Siren } from '../../../ui/icons'
import type { Layer } from '../../../ui/overlays/layers'
import { Popover } from '../../../ui/overlays/Popover'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  busy: boolean
  /** Where the phone remembers that it has explained the button. */
  guideKey: string
  onPress(): void
}

/** Explains the button once on a phone, as soon as the page stands still. */
function useGuide(key: string) {
  const button = useRef<View>(null)
  const { navigation } = useDetail()
  useEffect(() => {
    let guide: Layer | undefined
    let isOver = false
    const show = () =>
      button.current?.measureInWindow((x, y, width, height) => {
        if (isOver || !width || !navigation.isFocused()) return // the user may have been quicker
        void DataStorageUtils.save(key, true)
        guide = Popover.show(
          { x, y, width, height },
          <QXText style={{ maxWidth: HorizontalSize(460) }}>{I18n.t('SIREN_GUIDE')}</QXText>,
          { align: 'end' },
        )
      })
    const timer = setTimeout(() => void DataStorageUtils.get(key).then((isShown) => isOver || isShown || show()), 600)
    return () => {
      isOver = true
      clearTimeout(timer)
      guide?.close()
    }
  }, [key, navigation])
  return button
}

/** Sounds the hub's siren, whatever its sensors say. */
export function SirenButton({ busy, guideKey, onPress }: Props) {
  const styles = sirenStyles.use()
  const color = styles.icon.color as string
  return (
    <View ref={useGuide(guideKey)}>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('SIREN_SOUND')}
        aria-busy={busy}
        timeOutInterval={500}
        onPress={onPress}
        style={styles.button}
      >
        {busy ? <Ring size={HorizontalSize(48)} color={color} /> : <Siren size={HorizontalSize(48)} color={color} />}
      </QXTouchableOpacity>
    </View>
  )
}

const sirenStyles = createStyles((colors) => ({
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.errorBackgroundColor,
  },
  icon: { color: colors.errorTextColor },
}))
