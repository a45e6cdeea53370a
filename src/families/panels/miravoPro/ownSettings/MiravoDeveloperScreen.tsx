import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { CustomButtonComp } from '../../../../things/settings/CustomButtonComp'
import { sendSetting } from '../../../../things/settings/sendSetting'
import { closePage } from '../../../../ui/page/leaving'
import { Page } from '../../../../ui/page/Page'
import { useOnce } from '../../../../ui/touch/useOnce'
import { Hints } from '../../../../ui/page/Steps'
import { SystemSign } from '../../shared/SystemSign'

const facts = ['PANEL_DEVELOPER_1', 'PANEL_DEVELOPER_2', 'PANEL_DEVELOPER_3'] as const

/** Opens the panel's own system to developers with a cable; there is no way back. */
export default observer(function MiravoDeveloperScreen(props: ScreenProps<'MiravoDeveloperScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const [isBusy, open] = useOnce(async () => {
    if (await sendSetting(thing, { rooted: true }, { isQuiet: true })) closePage(navigation)
  })
  return (
    <Page
      navigation={navigation}
      title={I18n.t('PANEL_DEVELOPER')}
      bottom={<CustomButtonComp type="confirm" label={I18n.t('PANEL_DEVELOPER_OPEN')} busy={isBusy} onPress={open} />}
    >
      <SystemSign isOpen={false} word={I18n.t('PANEL_DEVELOPER_CLOSED')} />
      <Hints hints={facts.map((fact) => I18n.t(fact))} />
    </Page>
  )
})
