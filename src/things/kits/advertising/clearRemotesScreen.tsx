/*
 * Builds a confirmation page around a command that the caller supplies. A press on the button asks
 * first, then creates the command, sends it and leaves the page. Call the factory once, outside
 * rendering: each call returns a new component type, which React would mount afresh.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import type { Thing } from '../../model/Thing'
import { useCurrentThing } from '../../model/useCurrentThing'
import { sendSetting } from '../../settings/sendSetting'
import type { Params } from '../../templates/template'

interface Props {
  navigation: ScreenNavigation
  route: { params: { thing: Thing } }
}

/** Creates a screen on which a device forgets all remotes; `toParams` creates the command. */
export const clearRemotesScreen = (toParams: (thing: Thing) => Params | undefined) =>
  observer(function ClearRemotesScreen({ navigation, route }: Props) {
    const thing = useCurrentThing(route.params.thing, navigation)
    const clear = async () => {
      const isSure = await DialogUtil.askWarnDialog({
        title: I18n.t('CLEAR_REMOTES_QUESTION', { name: thing.name }),
        confirmText: I18n.t('CLEAR_REMOTES_START'),
        cancelText: I18n.t('CANCEL'),
        isDanger: true,
      })
      // The command is created only after a yes. A refusal gives `false` and a device without such
      // a command gives `undefined`; either way nothing is sent and the page stays open.
      const params = isSure && toParams(thing)
      // Closes only once sending has succeeded, so after a failure the button can be pressed
      // again.
      if (params && (await sendSetting(thing, params, { vibrates: true }))) closePage(navigation)
    }
    return (
      <Page
        navigation={navigation}
        title={I18n.t('CLEAR_REMOTES')}
        bottom={<DangerButton name={I18n.t('CLEAR_REMOTES_START')} onPress={() => void clear()} />}
      >
        <QXText role="body">{I18n.t('CLEAR_REMOTES_NOTE')}</QXText>
      </Page>
    )
  })
