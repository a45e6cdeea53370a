import type { ReactNode } from 'react'
import { pairingSettings } from '../../../core/config/pairing'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { PhoneModule } from '../../../native/services'
import { Copy, MapPin } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { PageHead } from '../PageHead'
import { allowWifiName } from '../checkLocation'
import { WifiListPicture } from './WifiListPicture'

/** Keeps the marks around a network's name in their places in Arabic. */
const leftToRight = '\u200E'

interface Props {
  title: string
  text: string
  /** The network that the user is to choose. */
  ssid: string
  /** Shows the network's name below the text, too. */
  isNamed?: boolean
  /** The network has a password, as with older devices. */
  hasPassword: boolean
  /** The phone doesn't say which network it is on. */
  isHidden: boolean
  /** A line about what follows. */
  note?: string
  onCopy?(): void
  bottom: ReactNode
}

/** Shows the way into the network of a device, which the user joins in the phone's settings. */
export function JoinGuide({
  title,
  text,
  ssid,
  isNamed,
  hasPassword,
  isHidden,
  note = I18n.t(isHidden ? 'PAIR_COME_BACK' : 'CONNECTED_GOBACK_APP_PLS'),
  onCopy,
  bottom,
}: Props) {
  const styles = guideStyles.use()
  const copy = () => {
    PhoneModule.setClipboard(pairingSettings.hotspotPassword)
    onCopy?.()
    toast('COPY_SUCCESS')
  }
  return (
    <Page bottom={bottom}>
      <PageHead title={title} text={text}>
        {isNamed && (
          <QXText role="heading" style={styles.name}>
            {leftToRight + ssid}
          </QXText>
        )}
      </PageHead>
      {isHidden && (
        <Group note={I18n.t('PAIR_LOCATION_HIDES')}>
          <Row icon={MapPin} name={I18n.t('AUTH_FOR_LOCATION_SERVICES')} onPress={() => void allowWifiName()} />
        </Group>
      )}
      <WifiListPicture ssid={ssid} isLocked={hasPassword} />
      {hasPassword && (
        <Group note={note}>
          <Row
            name={I18n.t('AP_PASSWORD')}
            value={pairingSettings.hotspotPassword}
            control={<Copy size={HorizontalSize(36)} color={styles.copy.color} />}
            accessibilityLabel={I18n.t('AP_PASSWORD_COPY', { password: pairingSettings.hotspotPassword })}
            arrow={false}
            onPress={copy}
          />
        </Group>
      )}
      {!hasPassword && (
        <QXText role="note" style={styles.centred}>
          {note}
        </QXText>
      )}
    </Page>
  )
}

const guideStyles = createStyles((colors) => ({
  centred: { textAlign: 'center' },
  name: { textAlign: 'center' },
  copy: { color: colors.highLightTextColor },
}))
