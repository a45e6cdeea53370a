import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { useCurrentThing } from '../../model/useCurrentThing'

declare module '../../../core/module' {
  interface Routes {
    PowerStatisticsChannelSelectScreen: {
      thing: Thing
      /** What the channel is chosen for. */
      title?: string
      /** Route that opens for the chosen channel. */
      intentPage?: string
      /** Gets the choice; no page opens then. */
      callBack?(outlet: number): void
      /** Further params of that page. */
      swMode?: unknown
      swReverse?: unknown
      switchModeCallBack?(swMode: any, swReverse: any): void
    }
  }
}

/** Lets the user choose a channel, and opens the next page for it or calls `callBack`. */
export default observer(function PowerStatisticsChannelSelectScreen({
  navigation,
  route,
}: ScreenProps<'PowerStatisticsChannelSelectScreen'>) {
  const { title, intentPage, callBack, swMode, swReverse, switchModeCallBack = null } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, title ?? I18n.t('POWER_STATISTICS'))
  const choose = (outlet: number) => {
    if (callBack) {
      callBack(outlet)
      navigation.goBack()
    } else if (intentPage) {
      navigation.push(intentPage, { thing, outlet, swMode, swReverse, routKey: route.key, switchModeCallBack })
    }
  }
  return (
    <Page>
      <Group>
        {DeviceHelper.getOutlets(thing).map((outlet) => (
          <Row key={outlet} name={DeviceHelper.getDeviceChannelName(thing, outlet)} onPress={() => choose(outlet)} />
        ))}
      </Group>
    </Page>
  )
})
