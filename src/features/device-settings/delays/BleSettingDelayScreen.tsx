/*
 * Lets the user choose an action and a time, then sends the countdown to the device and afterwards
 * reports it to the cloud's history. The choice lives in one `delay` state, which the wheel and
 * the separate action page both change through `edit`. The device comes first: if it can't be
 * reached, nothing is recorded and the page stays open.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { writeLength } from '../../../core/util/words'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { PlanPage } from '../../../things/timers/PlanPage'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { Wheels } from '../../../ui/pickers/Wheels'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { type Delay, describeDelay, maxDelay } from './delay'

/**
 * Row 0 is 1 minute and the last row is `maxDelay`, so the wheel can't offer a countdown of zero.
 */
const minutes = Array.from({ length: maxDelay }, (_, row) => row + 1)

/** Sets a countdown on a device that doesn't report its state: it then turns on or off by itself. */
export default observer(function BleSettingDelayScreen(props: ScreenProps<'BleSettingDelayScreen'>) {
  const { navigation, route } = props
  const { outlet = 0 } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [delay, change] = useState<Delay>({ outlet, minutes: 5, isOn: false })
  const text = describeDelay(delay, DeviceHelper.getDeviceChannelName(thing, outlet))
  // Builds on the latest state, not on the one of this render, because the action page calls it
  // later, through a callback made in an earlier render.
  const edit = (part: Partial<Delay>) => change((latest) => ({ ...latest, ...part }))

  const [isBusy, start] = useOnce(async () => {
    const { protocol, deviceid } = thing
    const onSuccess = () => ToastUtil.showToast(text)
    // The first argument is the time until on, the second until off, and the one that isn't wanted
    // is 0. Off in 5 minutes gives (0, 5).
    const params = protocol.getDelayParams!(delay.isOn ? delay.minutes : 0, delay.isOn ? 0 : delay.minutes)
    if (!(await sendSetting(thing, params, { vibrates: true, isQuiet: true, onSuccess }))) return
    // Closes before the report to the cloud, so a slow connection doesn't hold the user on a page
    // whose work is done.
    closePage(navigation)
    // the cloud doesn't know of commands over Bluetooth
    const record = { deviceid, outlet, delay: delay.minutes, switch: delay.isOn ? 'on' : 'off', opsTime: now() }
    // A rejected request becomes an error code, so a refusal and a lost connection both lead to
    // the same message. The countdown itself is already running by then.
    const { error } = await ThirdPartyDeviceApi.sendDelaySettingToServer(record).catch(() => ({ error: -1 }))
    if (error) toast('DELAY_UNLISTED', { countdown: text })
  })
  const chooseAction = () =>
    navigation.push('BleSettingDelayOperatorScreen', {
      thing,
      initSwitch: delay.isOn ? 'on' : 'off',
      saveFunc: (action: 0 | 1) => edit({ isOn: action === 1 }),
    })
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t('DEVICE_DETAIL_TIMER_DELAY')}
      bottom={<MainButton name={I18n.t('DELAY_START')} busy={isBusy} onPress={start} />}
    >
      <Group note={text}>
        <Row name={I18n.t('TIMER_ACTION')} value={I18n.t(delay.isOn ? 'ON' : 'OFF')} onPress={chooseAction} />
        <Wheels
          list={[minutes.map((count) => writeLength(60 * count))]}
          value={[minutes.indexOf(delay.minutes)]}
          accessibilityLabel={I18n.t('DELAY_AFTER')}
          onChange={(_, row) => edit({ minutes: minutes[row]! })}
        />
      </Group>
    </PlanPage>
  )
})
