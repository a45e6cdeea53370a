/*
 * Shows a wall switch's settings for effects, vibration, network indicator and quiet hours. The
 * toggles send one value straight to the switch, whereas the two times go through quietTimesOf,
 * which reads, checks and sends them as one doNotDisturbTime record. The effect rows open a
 * further page for the "on" or the "off" effects. The time rows appear while the quiet hours are
 * on, and turning those on may first have to store default times.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toRecord } from '../../../core/util/outside'
import { BASIC_W6_PROTOCOL } from './protocol'
import { paramsOf } from '../../../things/changes/ofThing'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import { quietOptions, type SendOptions } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { sendToWallSwitch, type SettingType } from './effects'

/**
 * Either time may be missing or empty, and fillTimes treats both cases alike: { from: '23:00' }
 * becomes 23:00 to 07:00.
 */
interface Times {
  from?: string
  to?: string
}
/** The quiet hours, with the usual ones in place of those that the switch lacks. */
const fillTimes = (times: Times) => ({ ...times, from: times.from || '22:00', to: times.to || '07:00' })
/** The stored quiet hours of a wall switch. */
const quietTimesOf = (thing: Thing, options?: SendOptions) =>
  paramsOf<Times>(
    thing,
    ['doNotDisturbTime'],
    (now) => toRecord(stateOf(now, BASIC_W6_PROTOCOL)?.doNotDisturbTime),
    (doNotDisturbTime) => ({ doNotDisturbTime }),
    {
      // The whole record is sent, so a change of one time carries the other along.
      send: (now, params) => sendToWallSwitch(now, 'doNotDisturbTime', params['doNotDisturbTime'], options),
      // Equal times are refused with a message key, since a period from 22:00 to 22:00 has no
      // length.
      check: ({ from, to }) => (from === to ? 'AUTO_UPDATE_SAME' : undefined),
    },
  )
const quietNotes = [
  'W6_DO_NOT_DISTURB_MODE_END_TIP_2ND',
  'W6_DO_NOT_DISTURB_MODE_END_TIP_3RD',
  'W6_DO_NOT_DISTURB_MODE_END_TIP_4TH',
] as const

/** Light, sound and vibration of a wall switch, and its quiet hours. */
export default observer(function DevicePersonaliseScreen({
  navigation,
  route,
}: ScreenProps<'DevicePersonaliseScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('W6_PERSONALISE'))
  const wall = stateOf(thing, BASIC_W6_PROTOCOL)
  const isQuiet = Boolean(wall?.doNotDisturb)
  // These are the stored times without defaults, so that changeQuiet can tell whether the switch
  // has both.
  const times = quietTimesOf(thing).getKnown()
  /** Turns the quiet hours on or off. Before they are turned on without times, the default times are stored. */
  const changeQuiet = async (next: boolean) => {
    // One missing time is enough to have the pair completed and stored.
    const hasTimes = Boolean(times.from && times.to)
    // The times must be stored before the mode is turned on. If that fails, the mode is not sent
    // and false goes back to the toggle. Turning the mode off skips this step.
    if (next && !hasTimes && !(await quietTimesOf(thing, quietOptions).change(fillTimes))) return false
    // The switch takes 1 or 0 here, not a boolean.
    return sendToWallSwitch(thing, 'doNotDisturb', Number(next), quietOptions)
  }

  const renderEffectsRow = (type: SettingType, key: TextKey) => {
    const title = I18n.t(key)
    const openEffects = () => navigation.push('DevicePersonaliseSettingScreen', { thing, type, title })
    return <Row name={title} onPress={openEffects} />
  }
  const renderTimeRow = (place: 'from' | 'to', key: TextKey) => {
    const title = I18n.t(key)
    // The picker starts from the default when no time is stored, although the row itself then
    // shows no value.
    const openTimePicker = () =>
      openSetTime({
        title,
        value: fillTimes(times)[place],
        onSubmitTime(text) {
          // The picked time is compared with the opposite end, defaults included, and read afresh
          // at submit time. With nothing stored, picking 07:00 as the start equals the default end
          // of 07:00, so it is refused with a toast.
          const isSame = text === fillTimes(quietTimesOf(thing).getKnown())[place === 'from' ? 'to' : 'from']
          if (isSame) toast('AUTO_UPDATE_SAME')
          else void quietTimesOf(thing).change((now) => ({ ...fillTimes(now), [place]: text }))
          // Tells the picker whether the time was accepted; it does not wait for the switch to
          // store it.
          return !isSame
        },
      })
    return <Row name={title} value={times[place]} onPress={openTimePicker} />
  }
  return (
    <Page>
      <Group note={I18n.t('W6_PERSONALISE_TIP')}>
        {renderEffectsRow('onEffects', 'W6_PERSONALISE_OPEN')}
        {renderEffectsRow('offEffects', 'W6_PERSONALISE_CLOSE')}
      </Group>
      <Group note={I18n.t('W6_PERSONALISE_SHOCK_TIP')}>
        <Row
          name={I18n.t('W6_PERSONALISE_SHOCK')}
          on={wall?.shock === 1}
          onToggle={(next) => sendToWallSwitch(thing, 'shock', Number(next), quietOptions)}
        />
      </Group>
      <Group note={I18n.t('W6_PERSONALISE_NET_INDICATOR_TIP')}>
        <Row
          name={I18n.t('NET_INDICATOR')}
          on={wall?.sledOnline === 'on'}
          onToggle={(next) => sendToWallSwitch(thing, 'sledOnline', next ? 'on' : 'off', quietOptions)}
        />
      </Group>
      <Group
        note={[I18n.t('W6_DO_NOT_DISTURB_MODE_END_TIP_1ST'), ...quietNotes.map((note) => `•  ${I18n.t(note)}`)].join(
          '\n',
        )}
      >
        <Row name={I18n.t('W6_DO_NOT_DISTURB_MODE')} on={isQuiet} onToggle={changeQuiet} />
        {isQuiet && renderTimeRow('from', 'W6_DO_NOT_DISTURB_MODE_START_TIME')}
        {isQuiet && renderTimeRow('to', 'W6_DO_NOT_DISTURB_MODE_END_TIME')}
      </Group>
    </Page>
  )
})
