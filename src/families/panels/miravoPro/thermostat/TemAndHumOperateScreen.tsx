import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { closeFrom, globalPush } from '../../../../core/navigation/navigation'
import { I18n } from '../../../../core/texts/I18n'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { tellEnd } from './changes'
import { type Chosen, createOperationValue, DeviceChoice } from './DeviceChoice'
import { TempControlService } from './TempControlService'

/** The last step of a new thermostat: what it switches. Then its page opens. */
export default observer(function TemAndHumOperateScreen({ navigation, route }: ScreenProps<'TemAndHumOperateScreen'>) {
  const { sourceInfo, routeKey } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [chosen, choose] = useState<Chosen>(() => new Map())
  const finish = async () => {
    const devices = [...chosen.keys()].flatMap((id) => ThingsStore.findDeviceEntityById(id) ?? [])
    const making = TempControlService.addTempControl(
      thing,
      { ...sourceInfo, operationValue: createOperationValue(chosen) },
      devices,
    )
    await LoadingUtil.during(making)
    const made = await making
    if (typeof made === 'string') return void tellEnd(made)
    if (!navigation.isFocused()) return
    closeFrom(navigation, routeKey)
    globalPush('ThemostatDetailScreen', { thing, detailInfo: made })
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ACTION_DEVICE')}
      isChanged={chosen.size > 0}
      bottom={<MainButton name={I18n.t('FINISH')} disabled={!chosen.size} onPress={() => void finish()} />}
    >
      <DeviceChoice panel={thing} chosen={chosen} onChange={choose} />
    </Page>
  )
})
