import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { CountdownButton } from '../../../../things/settings/CountdownButton'
import { sendSetting } from '../../../../things/settings/sendSetting'
import { leave } from '../../../../ui/page/leaving'
import { Page } from '../../../../ui/page/Page'
import { QXText } from '../../../../ui/text/QXText'

const facts = ['PANEL_DEVELOPER_1', 'PANEL_DEVELOPER_2', 'PANEL_DEVELOPER_3'] as const

/** Opens the panel's own system to whoever has a cable; there is no way back. */
export default observer(function MiravoDeveloperScreen(props: ScreenProps<'MiravoDeveloperScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const open = async () => {
    if (await sendSetting(thing, { rooted: true })) leave(navigation)
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('PANEL_DEVELOPER')}
      bottom={<CountdownButton name={I18n.t('PANEL_DEVELOPER_OPEN')} onPress={() => void open()} />}
    >
      {facts.map((fact) => (
        <QXText key={fact} role="body">
          {I18n.t(fact)}
        </QXText>
      ))}
    </Page>
  )
})
