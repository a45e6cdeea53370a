/*
 * Lets the user choose on a wheel how many seconds the door's motor runs, and sends this to the
 * receiver in one or two commands. The value shown is the row chosen here, else the one the app
 * remembers, else the minimum. Saving first asks `canSendToDoor`, then sends the commands in
 * order, and remembers the value only after the last one succeeded.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { toNumber, toRecord } from '../../../core/util/outside'
import { useFresh } from '../../../things/changes/useFresh'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Wheels } from '../../../ui/pickers/Wheels'
import { ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'
import { rememberedSetting } from './rememberedSetting'
import { canSendToDoor } from './useDoorRemote'

/** The kinds of settings that set the running time, see `advanced`. */
const [setRest, setTime] = [3, 4]
/**
 * Used when the device's configuration names no `start` of its own.
 */
const defaultMinTime = 60
const maxTime = 600
/** Between these limits, in seconds, the receiver needs the rest in a second command. */
const [restBegins, restEnds] = [60, 300]
/** In ms, between the two commands. */
const pause = 500

/** Sets for how long the door's motor runs. */
export default observer(function DeviceRunningTimeScreen(props: ScreenProps<'DeviceRunningTimeScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const runningTime = rememberedSetting<number>(thing, 'runningTime')
  // Kept in state so that `useFresh` gets the same function at each render.
  const [refresh] = useState(() => () => void runningTime.refresh())
  useFresh(refresh)
  const minTime = toNumber(toRecord(toRecord(thing.devConfig)['runningTime'])['start'], defaultMinTime)
  // Both ends are included: 60 to 600 gives 541 rows.
  const values = Array.from({ length: maxTime - minTime + 1 }, (_, row) => minTime + row)
  const stored = runningTime.getKnown()
  // Undefined until the user turns the wheel or resets. Going back to `--` reads `values[-1]` and
  // makes it undefined again.
  const [chosen, choose] = useState<number>()
  // A remembered value outside the limits is drawn to the nearer one, so the row always exists.
  const value = Math.min(Math.max(chosen ?? toNumber(stored, minTime), minTime), maxTime)
  /** The door doesn't report its time. As long as no user has set it, the wheel begins with this row. */
  const unknown = stored === undefined ? ['--'] : []
  // The `--` row shifts the others by one. With a minimum of 60, a chosen 90 is row 31 while
  // nothing is stored, and row 30 otherwise.
  const selected = (chosen ?? stored) === undefined ? 0 : unknown.length + value - minTime

  const save = async () => {
    const door = stateOf(thing, ROLLING_DOOR_REMOTE_PROTOCOL)
    if (!door || !(await canSendToDoor(door))) return false
    // Both limits count: 90 sends the time 90 and then the rest 30, 60 sends a rest of 0, and 301
    // needs one command only.
    const hasRest = value >= restBegins && value <= restEnds
    const calls = [door.advanced(setTime, value), ...(hasRest ? [door.advanced(setRest, value - restBegins)] : [])]
    for (const [place, call] of calls.entries()) {
      // No wait before the first command, whose place is 0.
      if (place) await CommonUtils.sleep(pause)
      const isLast = place === calls.length - 1
      const options = { ...(isLast ? { isQuiet: true } : quietOptions), vibrates: true }
      // Stops at the first failure, so the second command is never sent without the first and the
      // app keeps the old value.
      if (!(await sendSetting(thing, call, options))) return false
    }
    runningTime.set(value)
    return true
  }
  // Choosing the stored value again counts as no change.
  const isChanged = chosen !== undefined && chosen !== stored
  return (
    <Page
      navigation={navigation}
      title={I18n.t('DOOR_RUNNING_TIME')}
      draft={{ isChanged, save }}
      bottom={<QuietButton name={I18n.t('RESET_RUNNING_TIME')} onPress={() => choose(minTime)} />}
    >
      <Group note={I18n.t('RUNNING_TIME_TEXT')}>
        <Wheels
          list={[[...unknown, ...values.map((time) => `${writeNumber(time)} ${I18n.t('INCHING_SETTING_SECOND')}`)]]}
          value={[selected]}
          isNeedSetValue
          accessibilityLabel={I18n.t('DOOR_RUNNING_TIME')}
          onChange={(_, row) => row !== selected && choose(values[row - unknown.length])}
        />
      </Group>
    </Page>
  )
})
