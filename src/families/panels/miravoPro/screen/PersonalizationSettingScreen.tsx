/*
 * Shows two rows, each of which opens a page of its own and hands the panel to it as a route
 * parameter. Nothing is edited or stored here.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { Image, LayoutGrid } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'

/** Leads to the settings of the panel's screen: its pages and its picture. */
export default observer(function PersonalizationSettingScreen({
  navigation,
  route,
}: ScreenProps<'PersonalizationSettingScreen'>) {
  // The rows pass on what this hook returns, not the route's own value. Both pages that they open
  // run the hook again on what they get.
  const thing = useCurrentThing(route.params.thing, navigation)
  return (
    <Page navigation={navigation} title={I18n.t('PERSONALIZATION_SETTING')}>
      <Group>
        <Row
          icon={LayoutGrid}
          name={I18n.t('SCREEN_SETTING_UIID195')}
          onPress={() => navigation.push('NewScreenSetting', { thing })}
        />
        <Row icon={Image} name={I18n.t('CUSTOM_UIID195')} onPress={() => navigation.push('CustomScreen', { thing })} />
      </Group>
    </Page>
  )
})
