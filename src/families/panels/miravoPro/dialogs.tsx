/*
 * Provides a note about long updates and the question asked before a panel is deleted. The
 * question lists fixed losses first, then the caller's lines, and resolves to the user's answer.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Info } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { askToDelete } from '../../../ui/dialogs/askToDelete'

/** Warns that an update of the panel takes long, as it also updates the devices behind it. */
export function LongUpdate() {
  const styles = textStyles.use()
  return (
    <View style={styles.line}>
      <Info size={HorizontalSize(28)} color={styles.icon.color as string} />
      <QXText role="note" style={styles.text}>
        {I18n.t('ZIGBEE_SUB_DEVICE_UPGRADE_NEED_TWO_HOURS')}
      </QXText>
    </View>
  )
}

/**
 * Keys rather than texts, so that they are translated when the dialog is rendered and not when the
 * module loads.
 */
const lost = [
  'MIRAVO_DEVICE_WILL_DELETE_219',
  'MIRAVO_LOGGOED_OUT_ACCOUNT_219',
  'MIRAVO_CONFIGURATION_WILL_CLEARED_219',
] as const
/** Lists what the user loses with the panel. `more`: further lines, such as its scenes. */
function Consequences({ more }: { more: readonly string[] }) {
  // Each text is also its line's React key, so the lines in `more` must differ from one another
  // and from the fixed ones.
  const styles = textStyles.use()
  return (
    <View style={styles.texts}>
      {[...lost.map((key) => I18n.t(key)), ...more].map((text) => (
        <View key={text} style={styles.line}>
          <QXText role="body">•</QXText>
          <QXText role="body" style={styles.text}>
            {text}
          </QXText>
        </View>
      ))}
      <QXText role="note">{I18n.t('MIRAVO_NEED_LOGIN_AGAIN_219')}</QXText>
    </View>
  )
}

export const askToDeletePanel = (more: readonly string[]): Promise<boolean> =>
  askToDelete({ title: I18n.t('MIRAVO_DELETE_CONFIG'), customBody: <Consequences more={more} /> })

/**
 * `flex: 1` makes a long text wrap beside its bullet or icon. `icon` only carries a colour, which
 * `Info` takes as a prop.
 */
const textStyles = createStyles((colors) => ({
  texts: { gap: VerticalSize(18) },
  line: { flexDirection: 'row', gap: HorizontalSize(14) },
  text: { flex: 1 },
  icon: { color: colors.descColor },
}))
