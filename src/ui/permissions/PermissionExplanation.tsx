/*
 * Shows a card near the top of the screen that says why a permission is wanted. `PermissionUtils`
 * emits `permissionDialogEvent` with a key once the system's question has been open for a while,
 * and emits it again without a payload when the answer is there. The key is kept as state, and a
 * word found in it picks the text. The card takes no touches and has no button, so the second
 * event is what removes it.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { createStyles } from '../../core/look/createStyles'
import { radius, typeStyle } from '../../core/look/type'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { ShieldCheck } from '../icons'
import { QXText } from '../text/QXText'
import { permissionDialogEvent } from './PermissionUtils'

/** Why the app needs a permission, by a word in its name. The first match counts. */
const reasons: readonly (readonly [word: string, reason: TextKey])[] = [
  ['WIFI', 'PERMISSION_WHY_WIFI'],
  ['CAMERA', 'PERMISSION_WHY_CAMERA'],
  ['RECORD_AUDIO', 'PERMISSION_WHY_MICROPHONE'],
  ['LOCATION', 'PERMISSION_WHY_LOCATION'],
  ['BLUETOOTH', 'PERMISSION_WHY_BLUETOOTH'],
  ['NOTIFICATIONS', 'PERMISSION_WHY_NOTICES'],
  ['STORAGE', 'PERMISSION_WHY_MEDIA'],
  ['MEDIA', 'PERMISSION_WHY_MEDIA'],
]
/**
 * The order of `reasons` decides, not the order within the key: "RECORD_AUDIO-CAMERA" gives the
 * camera text, because CAMERA stands earlier in the table. Matching is case-sensitive, and a key
 * without a known word gets the general text.
 */
const getReason = (key: string): TextKey => reasons.find(([word]) => key.includes(word))?.[1] ?? 'PERMISSION_WHY_OTHER'

/** Says why the app needs a permission, while the question of Android covers the lower part of the screen. */
export function PermissionExplanation() {
  const styles = explanationStyles.use()
  const { top } = useSafeAreaInsets()
  const [key, setKey] = useState<string>()
  useEffect(() => {
    // The event without a payload sets `undefined`, which takes the card away again.
    const listening = AppEventEmitter.addListener(permissionDialogEvent, (asked?: string) => setKey(asked))
    return () => listening.remove()
  }, [])
  if (!key) return null
  return (
    <View style={[styles.place, { top: top + 12 }]}>
      <View accessibilityRole="alert" style={styles.card}>
        <ShieldCheck color={styles.title.color as string} size={24} />
        <View style={styles.texts}>
          <QXText style={styles.title}>{I18n.t('PERMISSION_WHY_TITLE')}</QXText>
          <QXText style={styles.reason}>{I18n.t(getReason(key))}</QXText>
        </View>
      </View>
    </View>
  )
}

const explanationStyles = createStyles((colors) => ({
  place: { position: 'absolute', start: 16, end: 16, pointerEvents: 'none' },
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 16,
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
    boxShadow: '0 8px 32px rgba(0,0,0,0.18)',
  },
  texts: { flex: 1, gap: 4 },
  title: { ...typeStyle('heading'), color: colors.highLightTextColor },
  reason: { ...typeStyle('note'), color: colors.descColor },
}))
