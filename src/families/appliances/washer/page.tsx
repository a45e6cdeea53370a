/*
 * Builds the washing machine's detail page from its protocol: the hero picture, the state in a
 * word, and a bar with the power button and the actions that fit the state. Tables keyed by
 * running_status choose the badge and the actions, with a default for states they don't list. A
 * press runs through press, which may refuse a plan, then a handler that takes a command from the
 * protocol, and then send, which issues it and records which action was asked for.
 */
import { useRef } from 'react'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { mideaError } from '../../../core/errors/mideaError'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import { writeLength } from '../../../core/util/words'
import { useAsked } from '../../../things/command/useAsked'
import { commandThing } from '../../../things/command/commandThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { detailScreen } from '../../../things/detail/detailScreen'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { useSheet } from '../../../things/kits/appliance/useSheet'
import { writePower } from '../../../things/kits/appliance/writePower'
import { WheelSheet } from '../../../things/kits/pickers/openWheels'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { refusePlan } from '../../../things/timers/PlanPage'
import { CalendarClock, Pause, Play, X } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Drum, getWords } from './Drum'
import { MIDEA_WASHING_MACHINE_PROTOCOL } from './protocol'

const options = { customErrorConfig: mideaError }
/** In hours. */
const minDelay = 2
/**
 * The row at place p stands for p + 2 hours, so the rows run from 2 to 24 hours. The wheel works
 * with places, so both directions of the conversion depend on minDelay.
 */
const hours = Array.from({ length: 23 }, (_, place) => place + minDelay)

/**
 * Also decides isAtWork on the page: a state that is added here stops a touch on the drum from
 * switching the machine off.
 */
const badges: Record<string, TextKey> = {
  start: 'RUNNING',
  work: 'RUNNING',
  delay: 'SCHEDULING',
  order: 'SCHEDULING',
  pause: 'WASHER_PAUSED',
}
/** The machine's state in a word. */
function getBadge(protocol: MIDEA_WASHING_MACHINE_PROTOCOL): string {
  // A fault is named even when the machine is off; only after that does the power state count.
  if (protocol.isError) return I18n.t('MALFUNCTION_WARNING')
  return protocol.isOn() ? I18n.t(lookUp(badges, protocol.running_status) ?? 'DEFAULT_MODE') : writePower(protocol)
}

/**
 * Each name is also the text key of its button, as well as the key in icons and handlers.
 */
type Action = 'START' | 'PAUSE' | 'SCHEDULE' | 'CANCEL_SCHEDULE_TIME'
/** These decide when the machine runs by itself. */
const plans: readonly Action[] = ['SCHEDULE', 'CANCEL_SCHEDULE_TIME']
const icons = { START: Play, PAUSE: Pause, SCHEDULE: CalendarClock, CANCEL_SCHEDULE_TIME: X }
type Actions = readonly [action: Action, rests?: 'rests'][]
/**
 * Used both for a fault and for a machine that is off.
 */
const restingActions: Actions = [
  ['START', 'rests'],
  ['SCHEDULE', 'rests'],
]
/** The actions of each state; those that rest are shown but disabled. */
const actions: Record<string, Actions> = {
  start: [['PAUSE'], ['SCHEDULE', 'rests']],
  pause: [['START'], ['SCHEDULE', 'rests']],
  delay: [['START', 'rests'], ['CANCEL_SCHEDULE_TIME']],
  fault: restingActions,
}
const defaultActions: Actions = [['START'], ['SCHEDULE']]

/** The buttons for the machine's present state. */
function useActions(thing: Thing, protocol: MIDEA_WASHING_MACHINE_PROTOCOL): DetailBarEntry[] {
  // asked is compared with each button's action, so that only the button whose command was asked
  // for is marked busy.
  const [asked, ask] = useAsked<Action>()
  const openSheet = useSheet()
  /** The last delay that was chosen on this page. */
  const delayHour = useRef(minDelay)
  // The result is returned so that a handler or the sheet can wait for it.
  const send = (action: Action, params: Params) => ask(action, commandThing(thing, params, options))
  // Typed over the whole of Action, so a new action without a handler doesn't compile.
  const handlers: Record<Action, () => unknown> = {
    START: () => send('START', protocol.start()),
    PAUSE: () => send('PAUSE', protocol.pause()),
    // Opens the sheet at the delay that was chosen last; at first that is 2 hours, which is place
    // 0. Nothing is sent until the sheet is submitted.
    SCHEDULE: () =>
      openSheet(I18n.t('SCHEDULE_TIME'), (close) => (
        <WheelSheet
          isNew
          wheels={[
            {
              rows: hours.map((hour) => writeLength(3600 * hour)),
              at: delayHour.current - minDelay,
              name: I18n.t('SCHEDULE_TIME'),
            },
          ]}
          submit={([place]) => {
            // Place 3 means 5 hours, which appoint turns into an appointment_time of 300 minutes.
            // The choice is kept before sending, so it stays selected even if the command fails.
            delayHour.current = hours[place!]!
            return send('SCHEDULE', protocol.appoint(delayHour.current))
          }}
          close={close}
        />
      )),
    async CANCEL_SCHEDULE_TIME() {
      // The cancel command itself says nothing about the appointment fields. They are handed on as
      // 0 and "off" in a second step, and only if the command succeeded, so a failed cancellation
      // leaves the plan as it was.
      const isDone = await send('CANCEL_SCHEDULE_TIME', protocol.cancelAppoint())
      if (isDone) await OperatorUtils.handle(thing, { appointment_time: 0, appointment: 'off' })
    },
  }
  const press = (action: Action) => {
    // Only the two planning actions can be refused. The reason is then shown as a toast and no
    // command is sent.
    const refusal = plans.includes(action) ? refusePlan(thing) : undefined
    return refusal ? toast(refusal) : handlers[action]()
  }
  const present = lookUp(actions, protocol.running_status) ?? defaultActions
  // while the machine is off they are there, too: otherwise a second press on "On/off" would hit "Start"
  return (protocol.isOn() ? present : restingActions).map(([action, rests]) => ({
    source: icons[action],
    text: I18n.t(action),
    resting: Boolean(rests),
    busy: asked === action,
    // A resting button ignores the press here as well, whatever the bar does with its resting
    // flag.
    onPress: () => void (rests || press(action)),
  }))
}

/** The page of a washing machine. */
export default detailScreen(MIDEA_WASHING_MACHINE_PROTOCOL, function WashingMachine({ thing, protocol }) {
  const { isError, running_status } = protocol
  const power = powerEntry(thing, options)
  // With a planned start or a fault the power button rests and its onPress is replaced by one that
  // does nothing. The picture then gets only isLit, without the props of powerPicture.
  const isPowerDisabled = isError || ['delay', 'fault'].includes(running_status)
  /** Whether a programme runs or waits: then a touch on the drum doesn't switch the machine off. */
  const isAtWork = protocol.isOn() && lookUp(badges, running_status) !== undefined
  // useActions is a hook although it is called inside the bar's array, so it must run on every
  // render and may not move behind a condition.
  return (
    <DetailPage
      {...(isPowerDisabled || isAtWork ? { isLit: protocol.isOn() } : powerPicture(thing, options))}
      label={[thing.name, ...getWords(protocol)].filter(Boolean).join(', ')}
      glow={null}
      hero={isError || protocol.isOn() ? <Drum protocol={protocol} /> : <DeviceDrawing thing={thing} isOn={false} />}
      word={getBadge(protocol)}
      bar={[
        isPowerDisabled ? { ...power, resting: true, onPress: () => undefined } : power,
        ...useActions(thing, protocol),
      ]}
    >
      {isError && <FaultLine text={I18n.t('WASHER_FAULT')} />}
    </DetailPage>
  )
})
