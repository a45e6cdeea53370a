import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { isSame } from '../../../../things/changes/mergeEdits'
import { Page } from '../../../../ui/page/Page'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { wait } from './changes'
import { type Chosen, createOperationValue, DeviceChoice, readChosen } from './DeviceChoice'
import { getOperated } from './record'
import { TempControlService } from './TempControlService'
import { useThermostat } from './useThermostat'

/** What a thermostat switches. */
export default observer(function TemAndHumOperateChangeScreen(props: ScreenProps<'TemAndHumOperateChangeScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { thermostat } = useThermostat(thing, route.params.detailInfo)
  const { id } = thermostat
  const known = readChosen(getOperated(thermostat), TempControlService.findControlled(id, thing).operationValue)
  const [mine, choose] = useState<Chosen>()
  const chosen = mine ?? known
  const save = () =>
    chosen.size
      ? wait(TempControlService.changeOperations(id, [...chosen.keys()], thing, createOperationValue(chosen)))
      : ToastUtil.showToast(I18n.t('PLEASE_SELECT_DEVICE'))
  const isChanged = mine !== undefined && !isSame([...mine], [...known])
  return (
    <Page navigation={navigation} title={I18n.t('ACTION_DEVICE')} draft={{ isChanged, save }}>
      <DeviceChoice panel={thing} chosen={chosen} onChange={choose} />
    </Page>
  )
})
