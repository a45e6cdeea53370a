import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { isSame } from '../../../../things/changes/mergeEdits'
import { Page } from '../../../../ui/page/Page'
import { ErrorState } from '../../../../ui/small/EmptyState'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { wait } from './changes'
import { createOperationValue, DeviceChoice, readChosen, type Touched, withTouched } from './DeviceChoice'
import { canRestore } from './ownPairs'
import { getOperated, getThingTempControlItem } from './record'
import { getOperationValue, getTemostatSmartScene, scenesOf } from './scenePairs'
import { TempControlService } from './TempControlService'
import { useFreshScenes, useThermostat } from './useThermostat'

/** What a thermostat switches. */
export default observer(function TemAndHumOperateChangeScreen(props: ScreenProps<'TemAndHumOperateChangeScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { thermostat } = useThermostat(thing, route.params.detailInfo)
  useFreshScenes(thing)
  const { id } = thermostat
  const { list, hasFailed } = scenesOf(thing)
  const [touched, touch] = useState<Touched>(new Map())
  /** As it is by now: somebody else may have chosen others. */
  const read = () => {
    const now = getThingTempControlItem(id, thing) ?? thermostat
    return readChosen(getOperated(now), getOperationValue(id, scenesOf(thing).list ?? []))
  }
  const known = read()
  const chosen = withTouched(known, touched)
  const save = async () => {
    await getTemostatSmartScene(thing)
    const next = withTouched(read(), touched)
    if (!next.size) return ToastUtil.showToast(I18n.t('PLEASE_SELECT_DEVICE'))
    return wait(TempControlService.changeOperations(id, [...next.keys()], thing, createOperationValue(next)))
  }
  const isChanged = !isSame(Object.fromEntries(chosen), Object.fromEntries(known))
  /** One has left the home, or the cloud knows no more what was chosen. */
  const hasLost = list && (known.size < getOperated(thermostat).length || !canRestore(thermostat, list))
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ACTION_DEVICE')}
      draft={{ isChanged, canSave: isChanged || hasLost, save }}
      scrolls={!list}
    >
      {list ? (
        <DeviceChoice
          panel={thing}
          chosen={chosen}
          onTouch={(device, outlet, isOn) => touch((latest) => new Map(latest).set(`${device} ${outlet}`, isOn))}
        />
      ) : (
        hasFailed && <ErrorState onRetry={() => void getTemostatSmartScene(thing)} />
      )}
    </Page>
  )
})
