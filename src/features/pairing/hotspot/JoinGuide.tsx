import type { ReactNode } from 'react'
import { pairingSettings } from '../../../core/config/pairing'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { PhoneModule } from '../../../native/services'
import { Copy } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { PageHead } from '../PageHead'
import { WifiListPicture } from './WifiListPicture'

interface Props {
  title: string
  text: string
  /** The network that the user is to choose. */
  ssid: string
  /** The text ends with its name. */
  isNamed?: boolean
  /** Older devices have one. */
  hasPassword: boolean
  onCopy?(): void
  bottom: ReactNode
}

/** Shows the way into the network of a device, which the user joins in the phone's settings. */
export function JoinGuide({ title, text, ssid, isNamed, hasPassword, onCopy, bottom }: Props) {
  const styles = guideStyles.use()
  const copy = () => {
    PhoneModule.setClipboard(pairingSettings.hotspotPassword)
    onCopy?.()
    ToastUtil.showToast(I18n.t('COPY_SUCCESS'))
  }
  return (
    <Page bottom={bottom}>
      <PageHead title={title} text={text}>
        {isNamed && (
          <QXText role="heading" style={styles.name}>
            “{ssid}”
          </QXText>
        )}
      </PageHead>
      <WifiListPicture ssid={ssid} isLocked={hasPassword} />
      {hasPassword && (
        <Group note={I18n.t('CONNECTED_GOBACK_APP_PLS')}>
          <Row
            name={I18n.t('AP_PASSWORD')}
            value={pairingSettings.hotspotPassword}
            control={<Copy size={HorizontalSize(36)} color={styles.copy.color} />}
            accessibilityLabel={`${I18n.t('COPY_TEXT')} ${pairingSettings.hotspotPassword}`}
            arrow={false}
            onPress={copy}
          />
        </Group>
      )}
      {!hasPassword && (
        <QXText role="note" style={styles.centred}>
          {I18n.t('CONNECTED_GOBACK_APP_PLS')}
        </QXText>
      )}
    </Page>
  )
}

const guideStyles = createStyles((colors) => ({
  centred: { textAlign: 'center' },
  name: { textAlign: 'center', writingDirection: 'ltr' },
  copy: { color: colors.highLightTextColor },
}))
