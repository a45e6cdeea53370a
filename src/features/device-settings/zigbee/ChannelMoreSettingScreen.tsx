/*
 * Shows a page with one row, which leads on to the Zigbee channel page and hands it the same
 * device.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/** Rarely needed settings of a hub. */
export default function ChannelMoreSettingScreen({ navigation, route }: ScreenProps<'ChannelMoreSettingScreen'>) {
  const { thing } = route.params
  // Sets the title here because `Page` below is given neither navigation nor title.
  useHeader(navigation, I18n.t('MORE_SETTINGS'))
  return (
    <Page>
      <Group>
        <Row name={I18n.t('ZIGBEE_CHANNELS')} onPress={() => navigation.push('ZigbeeChannelScreen', { thing })} />
      </Group>
    </Page>
  )
}
