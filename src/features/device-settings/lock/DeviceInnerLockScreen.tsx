/*
 * Explains the channel lock with an animation and texts, and gives one button whose action depends
 * on the device. A device with lock groups is led to the list of them, while any other has its
 * single lock turned on or off right here. Timers are read again when the page opens. The state
 * comes from `thing` on each render, so the page holds no copy that could go stale.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { timerPort } from '../../../things/timers/TimerData'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { Interlock } from './Interlock'
import { LeftTimers } from './LeftTimers'
import { hasLockGroups, isLocked, turnLock } from './locks'
import { useDevice } from './useDevice'

/** Explains the lock that lets only one channel be on at a time. The button turns it on or off, or opens its groups. */
export default observer(function DeviceInnerLockScreen({ navigation, route }: ScreenProps<'DeviceInnerLockScreen'>) {
  const styles = pageStyles.use()
  const { deviceid } = route.params
  const thing = useDevice(deviceid, navigation)
  useHeader(navigation, I18n.t('SELF_LOCK_TITLE'))
  // another phone may have set timers, which a lock would delete
  useEffect(() => {
    // Looked up by id so that the effect depends on `deviceid` alone and doesn't run again
    // whenever `thing` changes. If the device isn't in the store, nothing is read.
    const device = ThingsStore.findDeviceEntityById(deviceid)
    if (device) timerPort.readAgain(device)
  }, [deviceid])
  // Must stay below the hooks, including the effect: leaving earlier would change their number
  // between renders.
  if (!thing) return <Page />
  const isOn = isLocked(thing)
  const hasGroups = hasLockGroups(thing)
  // With groups, one switch for the whole device wouldn't say which channels it means, so the
  // button opens the list. Otherwise it asks for the opposite of the present state.
  const button = hasGroups ? (
    <MainButton
      name={I18n.t('LOCK_CHOOSE')}
      onPress={() => navigation.push('DeviceInnerLockListScreen', { deviceid })}
    />
  ) : (
    <MainButton name={I18n.t(isOn ? 'LOCK_TURN_OFF' : 'LOCK_TURN_ON')} onPress={() => turnLock(thing, !isOn)} />
  )
  // At least two names, because the animation needs a second channel to show one going off as the
  // other goes on. A channel count of 1 still gives outlets 0 and 1.
  const names = Array.from({ length: Math.max(DeviceHelper.getDeviceChannelNumber(thing), 2) }, (_, outlet) =>
    DeviceHelper.getDeviceChannelName(thing, outlet),
  )
  // `LeftTimers` is left out for devices with groups, since the page that lists the groups shows
  // it.
  return (
    <Page bottom={button}>
      <Interlock names={names} />
      {!hasGroups && <LeftTimers thing={thing} />}
      <View style={styles.texts}>
        <QXText role="heading">{I18n.t('LOCK_WHAT')}</QXText>
        <QXText role="body">{I18n.t('LOCK_WHY')}</QXText>
        <QXText role="note">{I18n.t('LOCK_WARNING')}</QXText>
      </View>
    </Page>
  )
})

const pageStyles = createStyles(() => ({
  texts: { gap: VerticalSize(20), paddingHorizontal: HorizontalSize(30) },
}))
