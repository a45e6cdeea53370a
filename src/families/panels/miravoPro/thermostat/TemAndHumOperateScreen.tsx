/*
 * Adds the chosen devices and channels to the details from the page before and has the thermostat
 * created. Each touch is stored here for drawing and also reported back, so leaving this page
 * doesn't lose the choice. After a success, the pages of the new thermostat's steps make way for
 * its own page.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { closeFrom, globalPush } from '../../../../core/navigation/navigation'
import { I18n } from '../../../../core/texts/I18n'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { useOnce } from '../../../../ui/touch/useOnce'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { tellOutcome } from './changes'
import { createOperationValue, DeviceChoice, withTouched } from './DeviceChoice'
import { TempControlService } from './TempControlService'

/** The last step of a new thermostat: chooses its devices, creates it and opens its page. */
export default observer(function TemAndHumOperateScreen({ navigation, route }: ScreenProps<'TemAndHumOperateScreen'>) {
  const { sourceInfo, routeKey, touched: before, onTouched } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [touched, setTouched] = useState(before)
  // A new thermostat has no stored choice, so the touches are laid over an empty map.
  const chosen = withTouched(new Map(), touched)
  const touch = (device: string, outlet: number, isOn: boolean) => {
    // Copies the map, as React needs a new reference to redraw and the page before holds the old
    // one.
    const next = new Map(touched).set(`${device} ${outlet}`, isOn)
    setTouched(next)
    onTouched(next)
  }
  const [isMaking, finish] = useOnce(async () => {
    // Ids whose device can't be found are dropped, because an empty array adds nothing in flatMap.
    const devices = [...chosen.keys()].flatMap((id) => ThingsStore.findDeviceEntityById(id) ?? [])
    const making = TempControlService.addTempControl(
      thing,
      { ...sourceInfo, operationValue: createOperationValue(chosen) },
      devices,
    )
    // Tells only whether the wait was seen through, so the result is awaited separately below. If
    // it wasn't, a toast reports the success.
    const isAwaited = await LoadingUtil.during(making)
    const made = await making
    // A string is the code of a failure; otherwise made is the new thermostat.
    if (typeof made === 'string') return void tellOutcome(made)
    if (!isAwaited) toast('CHANGE_ARRIVED')
    // The user may have moved to another page meanwhile. Then no page is closed or opened under
    // them.
    if (!navigation.isFocused()) return
    // Closing comes first, so that going back from the new page doesn't lead into the finished
    // steps.
    closeFrom(navigation, routeKey)
    globalPush('ThemostatDetailScreen', { thing, detailInfo: made })
  })
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ACTION_DEVICE')}
      scrolls={false}
      bottom={
        <MainButton name={I18n.t('FINISH')} disabled={!chosen.size} busy={isMaking} onPress={() => void finish()} />
      }
    >
      <DeviceChoice panel={thing} chosen={chosen} onTouch={touch} />
    </Page>
  )
})
