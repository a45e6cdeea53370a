import { useState } from 'react'
import { ActivityIndicator, View } from 'react-native'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { globalNavigate } from '../../core/navigation/navigation'
import { hasRoute } from '../../core/registry'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../../ui/text/QXText'
import type { Drawing } from '../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { homepage } from '../model/homepage'
import { DEVICE_LIST_IMG } from './DEVICE_LIST_IMG'
import { usePageStyles } from './pageScheme'

const feedback = 'NewFeedBackScreen'

/** Asks the cloud once more how things stand. */
async function lookAgain(): Promise<void> {
  ConnectionMonitor.loopCheck()
  await homepage().catch((error: { error?: number }) => LogUtil.info('lookAgain ', error?.error))
}

interface EntryProps {
  icon: Drawing
  text: string
  isBusy?: boolean
  onPress(): void
}
function Entry({ icon: Icon, text, isBusy, onPress }: EntryProps) {
  const styles = usePageStyles(tipStyles)
  const color = styles.text.color as string
  return (
    <QXTouchableOpacity accessibilityLabel={text} aria-busy={isBusy} style={styles.entry} onPress={onPress}>
      <View style={styles.disc}>
        {isBusy ? <ActivityIndicator color={color} /> : <Icon size={HorizontalSize(44)} color={color} />}
      </View>
      <QXText style={styles.text}>{text}</QXText>
    </QXTouchableOpacity>
  )
}

/** What can be done about a device that doesn't answer: look again, or tell us. */
export function HelpEntries({ withFeedback = true }: { withFeedback?: boolean }) {
  const styles = usePageStyles(tipStyles)
  const [isBusy, setBusy] = useState(false)
  const retry = () => {
    setBusy(true)
    void lookAgain().finally(() => setBusy(false))
  }
  return (
    <View style={styles.entries}>
      <Entry
        icon={DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_RETRY}
        text={I18n.t('RETRY')}
        isBusy={isBusy}
        onPress={retry}
      />
      {withFeedback && hasRoute(feedback) && (
        <Entry
          icon={DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_FEEDBACK}
          text={I18n.t('CUSTOM_CAMERA_FEEDBACK')}
          onPress={() => globalNavigate(feedback)}
        />
      )}
    </View>
  )
}

/** The phone itself has no connection. */
export function DeviceNetworkTips() {
  const styles = usePageStyles(tipStyles)
  return (
    <View style={styles.panel}>
      <QXText style={styles.title}>{I18n.t('CAMERA_NETWORK_NOT_TITLE')}</QXText>
      <HelpEntries />
    </View>
  )
}

const tipStyles = createStyles((colors, scheme) => ({
  panel: {
    alignSelf: 'center',
    alignItems: 'center',
    gap: HorizontalSize(28),
    padding: HorizontalSize(40),
    borderRadius: HorizontalSize(44),
    backgroundColor: scheme === 'dark' ? 'rgba(255,255,255,0.07)' : colors.appForegroundColor,
  },
  title: { color: colors.textColor, fontSize: Size(30), textAlign: 'center' },
  entries: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(72) },
  entry: { alignItems: 'center', gap: HorizontalSize(16), minWidth: HorizontalSize(140) },
  disc: {
    width: HorizontalSize(104),
    height: HorizontalSize(104),
    borderRadius: HorizontalSize(52),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: scheme === 'dark' ? 'rgba(255,255,255,0.1)' : colors.inputColor,
  },
  text: { color: colors.textColor, fontSize: Size(26) },
}))
