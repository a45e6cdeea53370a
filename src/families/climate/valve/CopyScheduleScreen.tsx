/*
 * Lets the user pick valves from a list and sends them a schedule in turn. The route supplies the
 * schedule, the devices and the function that stores the pictures, which aren't part of the
 * command to the valve. `chosen` holds the picked ids and `states` how the copy went for each;
 * `copy` updates both as it goes, so the rows show progress while it runs.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { getThingIcon } from '../../../things/scenes/sceneIcons'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { describeUse } from '../programs/ProgramPage'
import type { ScheduleMap } from './model'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'

declare module '../../../core/module' {
  interface Routes {
    CopyScheduleScreen: {
      scheduleMap: ScheduleMap
      saveDeviceScheduleIconIds(thing: Thing): Promise<unknown>
      devices: readonly Thing[]
    }
  }
}
/**
 * A valve without an entry hasn't been tried since the page opened.
 */
type CopyState = 'busy' | 'done' | 'failed'

/** Copies a weekly schedule to other valves, one after the other. A valve that has failed can be tried again. */
export default observer(function CopyScheduleScreen({ navigation, route }: ScreenProps<'CopyScheduleScreen'>) {
  const { scheduleMap, saveDeviceScheduleIconIds, devices } = route.params
  const [chosen, setChosen] = useState<readonly string[]>([])
  const [states, setStates] = useState<Record<string, CopyState>>({})
  // A valve whose state can't be read counts as not following its schedule. For an empty list
  // `every` gives true, but the page then returns its empty state before using this.
  const allFollowSchedule = devices.every((device) =>
    stateOf(toCurrent(device), THERMOSTAT_7017_PROTOCOL)?.followsSchedule(),
  )
  // While one valve is busy, the rows are disabled and the button shows as busy, so the choice
  // can't be changed by hand during a run.
  const isRunning = Object.values(states).includes('busy')
  useHeader(navigation, I18n.t('SCHEDULE_COPY_DEVICES'))

  const toggle = (id: string) =>
    setChosen((before) => (before.includes(id) ? before.filter((one) => one !== id) : [...before, id]))
  // Goes through the ids chosen at the time of the press. `toggle` replaces the state with a new
  // array, so removing finished valves doesn't disturb this loop.
  const copy = async () => {
    const { userId } = currentUserStore
    for (const id of chosen) {
      if (userId !== currentUserStore.userId) return // signed out meanwhile
      const device = devices.find(({ deviceid }) => deviceid === id)!
      const setState = (state: CopyState) => setStates((before) => ({ ...before, [id]: state }))
      setState('busy')
      const thing = toCurrent(device)
      const params = stateOf(thing, THERMOSTAT_7017_PROTOCOL)?.getScheduleParams(scheduleMap)
      // If there are no params to send, the command is skipped and the valve counts as failed.
      const isDone = Boolean(params) && (await commandThing(thing, params!))
      // The pictures are stored after the valve has taken the schedule, so a failed valve keeps
      // those of its old one.
      if (isDone) await saveDeviceScheduleIconIds(thing)
      setState(isDone ? 'done' : 'failed')
      // Unpicks a finished valve and leaves a failed one picked. If b fails out of a, b and c,
      // `chosen` ends as b alone, and pressing the button again retries just that one.
      if (isDone) toggle(id)
    }
  }
  const words = { busy: '', done: I18n.t('SCHEDULE_COPY_DONE'), failed: I18n.t('SCHEDULE_COPY_FAILED') }
  if (!devices.length)
    return (
      <Page>
        <EmptyState drawing="noDevices" title={I18n.t('SCHEDULE_COPY_NONE')} />
      </Page>
    )
  return (
    <Page
      scrolls={false}
      bottom={
        <MainButton
          name={I18n.t('SCHEDULE_COPY')}
          busy={isRunning}
          isIdle={!chosen.length}
          onPress={() => (chosen.length ? copy() : toast('SMART_CENTER_SIM_NO_DEVICE'))}
        />
      }
    >
      <RowList
        data={devices}
        getKey={({ deviceid }) => deviceid}
        renderRow={(device) => {
          const state = states[device.deviceid]
          return (
            <Row
              name={device.name}
              icon={getThingIcon(device)}
              value={state && words[state]}
              several
              picked={chosen.includes(device.deviceid)}
              disabled={isRunning}
              onPress={() => toggle(device.deviceid)}
            />
          )
        }}
        extraData={[chosen, states]}
        note={describeUse(allFollowSchedule, 'SCHEDULE_COPY_NOTE')}
      />
    </Page>
  )
})
