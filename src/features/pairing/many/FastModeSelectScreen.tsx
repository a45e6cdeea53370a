/*
 * Offers two ways to add devices over Wi-Fi and passes the chosen one on as a pairing type to the
 * screen where the user picks the network. No pairing starts here.
 */
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { LayoutGrid, Plug } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

const { FAST_MODE, MUL_ESP } = PAIR_TYPE

/** Lets the user add one device over the home Wi-Fi, or several at once. */
export default function FastModeSelectScreen({ navigation }: ScreenProps<'FastModeSelectScreen'>) {
  useHeader(navigation, I18n.t('PAIR_OVER_WIFI'))
  // Returns a handler, so calling it while rendering only fixes the pairing type; the navigation
  // waits for the press.
  const choose = (pairType: number) => () => navigation.navigate('ChooseWifiScreen', { pairType })
  return (
    <Page>
      <Group>
        <Row icon={Plug} name={I18n.t('ADD_ONE_DEVICE')} onPress={choose(FAST_MODE)} />
        <Row icon={LayoutGrid} name={I18n.t('ADD_MULTIPLE_DEVICES')} onPress={choose(MUL_ESP)} />
      </Group>
    </Page>
  )
}
