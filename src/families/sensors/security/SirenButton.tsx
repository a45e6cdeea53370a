/*
 * Shows a round siren button and, on the first visit, a note beside it. Whether the note has been
 * shown is kept in the phone's storage under the caller's key, so the note can appear only after
 * the storage has answered. What a press does and when the button is busy are up to the caller.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { Siren } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  busy: boolean
  /** Where the phone remembers that it has explained the button. */
  guideKey: string
  onPress(): void
}

/** Whether the user sees the button for the first time on this phone: then it is explained. */
function useIsNew(key: string): boolean {
  // Starts as false, so that the note doesn't flash up for users who know the button while the
  // storage is still being read.
  const [isNew, setNew] = useState(false)
  useEffect(() => {
    // Becomes false on unmounting or when the key changes. A late answer then neither sets state
    // nor marks a note as shown that the user never saw.
    let isOpen = true
    void DataStorageUtils.get(key).then((isShown) => {
      if (isShown || !isOpen) return
      // This state keeps the note visible while the button stays mounted, although the flag saved
      // next already suppresses it for later visits.
      setNew(true)
      void DataStorageUtils.save(key, true)
    })
    return () => void (isOpen = false)
  }, [key])
  return isNew
}

/** The button that sounds the hub's siren, with an explanation on the first visit. */
export function SirenButton({ busy, guideKey, onPress }: Props) {
  const styles = sirenStyles.use()
  const color = styles.icon.color as string
  const isNew = useIsNew(guideKey)
  return (
    <View style={styles.row}>
      {isNew && (
        <QXText role="note" style={styles.guide}>
          {I18n.t('SIREN_GUIDE')}
        </QXText>
      )}
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('SIREN_SOUND')}
        aria-busy={busy}
        onPress={onPress}
        style={styles.button}
      >
        {busy ? <Ring size={HorizontalSize(48)} color={color} /> : <Siren size={HorizontalSize(48)} color={color} />}
      </QXTouchableOpacity>
    </View>
  )
}

const sirenStyles = createStyles((colors) => ({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: HorizontalSize(20) },
  guide: { flex: 1 },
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
