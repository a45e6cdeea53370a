/*
 * Shows the clock light's page: brightness and warmth, and a bar with toggles, a sleep timer and
 * the timer entries. The toggles send a command straight away; the sleep timer opens a sheet
 * first, whose choice goes to `setSleep`. The light stores its timers itself, so the page asks for
 * them when the light is reachable and when a timer entry is pressed.
 */
import { runInAction } from 'mobx'
import { useEffect } from 'react'
import { findAsked } from '../../../connectivity/operator/presses'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { commandThing } from '../../../things/command/commandThing'
import { whileBusy } from '../../../things/command/onItsWay'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { refusePlan } from '../../../things/timers/PlanPage'
import { Bug, Clock, Moon } from '../../../ui/icons'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { WheelPicker } from '../../../ui/pickers/WheelPicker'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useBleLink } from '../linked/useBleLink'
import { getPace } from '../linked/getPace'
import { LightBody } from '../shared/LightBody'
import { BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL } from './BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL'

type ClockLight = BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL

/**
 * Row 29 of the wheel is 30 minutes: the sheet subtracts 1 to find the row, and looks the minutes
 * of a chosen row up here.
 */
const minutes = Array.from({ length: 120 }, (_, index) => index + 1)

/** Sets the sleep timer. It is shown at once, and reset if the light refuses, so that the user doesn't rely on it. */
async function setSleep(light: ClockLight, delayOff?: number): Promise<void> {
  // The old values must be read before `showValues` overwrites them. From off with 30 minutes, a
  // refused 45 shows 1 and 45, then goes back to 0 and 30.
  const { thing, enableDelay, delayOff: before } = light
  const { userId } = currentUserStore
  // Without minutes the timer is switched off, and the shown minutes stay as they are.
  const params = delayOff === undefined ? { enableDelay: 0 } : { enableDelay: 1, delayOff }
  const showValues = (values: object) => runInAction(() => void Object.assign(light, values))
  showValues(params)
  const { error } = await whileBusy(thing, undefined, () => OperatorUtils.handleWithVibrate(thing, params))
  // If the user has changed meanwhile, a failure is dropped without a reset or a message.
  if (error === 0 || userId !== currentUserStore.userId) return
  showValues({ enableDelay, delayOff: before })
  toast('OPERATE_FAIL')
}

/** Lets the user choose after how many minutes the light goes off. */
function chooseSleep(light: ClockLight): void {
  const refusal = refusePlan(light.thing)
  if (refusal) return toast(refusal)
  // Starts with the current minutes, so confirming an untouched wheel sends those. Changing it
  // causes no new render, so the button reads it only when pressed.
  let chosen = light.delayOff
  openSheet({ title: I18n.t('CLOCK_SLEEP') }, (close) => {
    // The handler closes the sheet without waiting for the light, as `setSleep` deals with a
    // refusal itself. Created without minutes, it switches the timer off.
    const createChoice = (delayOff?: number) => () => {
      close()
      void setSleep(light, delayOff)
    }
    return (
      <>
        <QXText role="note">{I18n.t('CLOCK_SLEEP_NOTE')}</QXText>
        <WheelPicker
          list={[minutes.map((minute) => writeLength(60 * minute))]}
          value={[light.delayOff - 1]}
          accessibilityLabel={I18n.t('CLOCK_SLEEP')}
          onChange={([row]) => void (chosen = minutes[row!]!)}
        />
        <MainButton name={I18n.t('CONFIRM')} onPress={() => createChoice(chosen)()} />
        {light.enableDelay === 1 && <QuietButton name={I18n.t('CLOCK_SLEEP_OFF')} onPress={createChoice()} />}
      </>
    )
  })
}

/** The action bar: clock, mosquito repellent and sleep timer. They also work while the light is off. */
function getactionBarOptions(light: ClockLight): DetailBarEntry[] {
  const { thing, clockSwitch, mosquitoSwitch, enableDelay, delayOff } = light
  // A value from `findAsked` counts before the shown one: if 'on' was asked while 'off' is shown,
  // a press sends 'off'.
  const createToggle = (key: string, now: string) => () =>
    void commandThing(thing, { [key]: (findAsked(thing, key) ?? now) === 'on' ? 'off' : 'on' })
  const isArmed = enableDelay === 1
  return [
    {
      source: Clock,
      text: I18n.t('CLOCK_DISPLAY'),
      chosen: clockSwitch === 'on',
      onPress: createToggle('clockSwitch', clockSwitch),
    },
    {
      source: Bug,
      text: I18n.t('MOSQUITO_REPELLENT'),
      chosen: mosquitoSwitch === 'on',
      onPress: createToggle('mosquitoSwitch', mosquitoSwitch),
    },
    {
      source: Moon,
      text: isArmed ? writeLength(60 * delayOff) : I18n.t('CLOCK_SLEEP'),
      chosen: isArmed,
      // Opens the sheet even while the timer runs; the button to switch it off is there.
      onPress: () => chooseSleep(light),
    },
  ]
}

export default detailScreen(BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL, function ClockLightPage(props) {
  const { thing, navigation, protocol: light } = props
  useBleLink(thing)
  const isReachable = DeviceHelper.isOnline(thing)
  useEffect(() => {
    // Asks on opening and again when the light becomes reachable, but not if the thing has a
    // `groupThing`.
    if (isReachable && !thing.groupThing) void light.getTimers(light.thing)
  }, [isReachable, thing.groupThing, light])
  const timers = getTimerEntries(navigation, thing).map((entry) => ({
    ...entry,
    // The request isn't awaited, so the entry reacts at once and the lists follow when the light
    // reports.
    onPress() {
      void light.getTimers(light.thing) // changes may have been missed while the light was out of reach
      entry.onPress()
    },
  }))
  return (
    <LightBody
      isOn={light.isOn()}
      {...light.getTabs()}
      shownKind="white"
      pace={getPace(thing)}
      bar={[...getactionBarOptions(light), ...timers]}
    />
  )
})
