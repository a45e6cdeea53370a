/*
 * Draws the detail page of an air conditioner whose target moves in half degrees. The protocol
 * object supplies the reported state and also builds the params of the commands, which go out
 * through the target wheel, the mode tiles and the sheets. The wheel counts in whole places, so
 * each target is converted to a place for the ring and back to degrees when the user drags. Mode,
 * fan speed and swing appear only while the device is on, whereas power and countdown stay in the
 * bar.
 */
import { observer } from 'mobx-react-lite'
import { mideaError } from '../../../core/errors/mideaError'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeLength, writeReading } from '../../../core/util/words'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import type { Thing } from '../../../things/model/Thing'
import { ArrowUpDown, Droplets, Fan, RefreshCcwDot, Snowflake, Sun, Timer, Wind } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { WhileOn } from '../../../things/detail/WhileOn'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { Surroundings } from '../../../things/kits/appliance/Surroundings'
import { refusePlan } from '../../../things/timers/PlanPage'
import { TargetWheel } from '../../../things/kits/target/TargetWheel'
import { useSheet } from '../../../things/kits/appliance/useSheet'
import { useTarget } from '../../../things/kits/target/useTarget'
import { workColors } from '../../../things/kits/target/workColors'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { ValueTiles } from '../../../things/kits/appliance/ValueTiles'
import { writePower } from '../../../things/kits/appliance/writePower'
import { AirConditionerActionSheet } from './AirConditionerActionSheet'
import { CountdownSchedulePicker } from './CountdownSchedulePicker'
import { AIR_CONDITIONER_PROTOCOL, highestSpeed, highestTarget, lowestTarget, type Mode } from './protocol'

/**
 * The target, the mode tiles and the power controls share these options, so a failed command is
 * treated alike wherever it was sent.
 */
const options = { customErrorConfig: mideaError }

/**
 * The tiles appear in this order. `satisfies` checks each entry against `Mode` and `TextKey` but
 * keeps the literal types.
 */
const modes = [
  { mode: 'auto', name: 'AIR_MODE_AUTO', icon: RefreshCcwDot },
  { mode: 'cool', name: 'AIR_MODE_COOL', icon: Snowflake },
  { mode: 'heat', name: 'AIR_MODE_HEAT', icon: Sun },
  { mode: 'dry', name: 'AIR_MODE_DRY', icon: Droplets },
  { mode: 'fan', name: 'AIR_MODE_FAN', icon: Wind },
] as const satisfies { mode: Mode; name: TextKey; icon: typeof Sun }[]
/**
 * The wider type lets any `Mode` be looked up; a mode without a work colour gives undefined.
 */
const colors: Partial<Record<Mode, string>> = workColors

// The ring has one place for each half degree up to 29.5 ℃, and one more while 30 is set, which only the plus button reaches.
const ringStart = lowestTarget
/**
 * This is the place of 29.5: 2 * (29.5 - 16) + 16 = 43. A target of 30 gets place 44.
 */
const ringEnd = 43
/**
 * Two places make one degree, so 21.5 becomes 2 * 5.5 + 16 = 27. A target above the highest is cut
 * to 30 first, so no place exceeds 44.
 */
const toPlace = (target: number): number => 2 * (Math.min(target, highestTarget) - lowestTarget) + ringStart
/**
 * The inverse of `toPlace`: place 27 gives 11 / 2 + 16 = 21.5.
 */
const toTarget = (place: number): number => (place - ringStart) / 2 + lowestTarget

/**
 * Joins the swings that are on, such as "Up and down · Side to side". If none is on, one reported
 * value is enough to say "off"; with neither reported the result is "--", because the state is
 * unknown.
 */
function describeSwing({ wind_swing_lr, wind_swing_ud }: AIR_CONDITIONER_PROTOCOL): string {
  const swings = [wind_swing_ud === 'on' && I18n.t('SWING_UP_DOWN'), wind_swing_lr === 'on' && I18n.t('SWING_SIDES')]
  const isReported = wind_swing_ud !== undefined || wind_swing_lr !== undefined
  return swings.filter(Boolean).join(' · ') || (isReported ? I18n.t('OFF') : '--')
}
/** Describes the running countdown. The device reports the whole length, not the time left. */
function describeCountdown(protocol: AIR_CONDITIONER_PROTOCOL): string | undefined {
  // `isCountingDown` picks its timer by the same power state, so the length and the sentence
  // chosen below belong to the countdown it found.
  const isOn = protocol.isOn()
  if (!protocol.isCountingDown) return undefined
  // While on, only the countdown to off counts. A length of 90 minutes is passed on as 5400, and a
  // missing one is written "--" because the countdown still runs.
  const minutes = isOn ? protocol.power_off_time_value : protocol.power_on_time_value
  const time = minutes === undefined ? '--' : writeLength(60 * minutes)
  return I18n.t(isOn ? 'COUNTDOWN_TO_OFF' : 'COUNTDOWN_TO_ON', { time })
}

/** Mode, fan speed and swing, while the air conditioner is on. */
const Choices = observer(function Choices({ thing, protocol }: { thing: Thing; protocol: AIR_CONDITIONER_PROTOCOL }) {
  const { waiting, send } = useTileCommand<Mode>(thing, options)
  const openSheet = useSheet()
  const { mode, wind_speed: speed } = protocol
  // These modes rest the fan speed tile, and pressing it explains why instead of opening the
  // sheet. Swing stays adjustable in them.
  const isSpeedFixed = mode === 'auto' || mode === 'dry'
  const openChoice = (type: 'wind_speed' | 'swing', title: TextKey) =>
    openSheet(I18n.t(title), () => <AirConditionerActionSheet type={type} thing={thing} />)
  return (
    <>
      <ModeTiles
        label={I18n.t('MODEL')}
        tiles={modes.map(({ mode: one, name, icon }) => ({
          name: I18n.t(name),
          icon,
          isOn: one === mode,
          busy: one === waiting,
          // Another press on the mode that is still waiting sends nothing, so the same command
          // isn't repeated.
          onPress: () => one !== waiting && void send(one, protocol.setMode(one)),
        }))}
      />
      <ValueTiles
        tiles={[
          {
            name: I18n.t('AIR_CONDITION_FAN_SPEED'),
            value: speed !== undefined && speed > highestSpeed ? I18n.t('auto') : writeReading(speed, '%'),
            icon: Fan,
            isResting: isSpeedFixed,
            onPress: () =>
              isSpeedFixed ? toast('WIND_SPEED_CAN_NOT_CONTROL') : openChoice('wind_speed', 'AIR_CONDITION_FAN_SPEED'),
          },
          {
            name: I18n.t('AIR_CONDITION_SWING'),
            value: describeSwing(protocol),
            icon: ArrowUpDown,
            onPress: () => openChoice('swing', 'AIR_CONDITION_SWING'),
          },
        ]}
      />
    </>
  )
})

export default detailScreen(AIR_CONDITIONER_PROTOCOL, function AirConditioner({ thing, protocol }) {
  const openSheet = useSheet()
  // Everything about the target goes through this one object: the wheel shows its value, and
  // dragging and the step buttons change it. The limits are the same 16 and 30 that the ring is
  // built from.
  const target = useTarget(thing, {
    lowest: lowestTarget,
    highest: highestTarget,
    ...options,
    // Whole degrees and the half arrive separately; 21 with a part of 5 or 0.5 both become 21.5.
    getReported: () => protocol.getTargetTemp(),
    // The room's temperature rounded to a whole degree, such as 24 for 23.6; undefined stays
    // undefined instead of becoming NaN.
    getStart: () => protocol.indoor_temperature && Math.round(protocol.indoor_temperature),
    // Splits the value again for the device: 21.5 is sent as temperature 21 and small_temperature
    // 0.5.
    toParams: (value) => protocol.setTargetTemp(value),
  })
  // Stays undefined while there is no target, so the ring then has no value and keeps its normal
  // end.
  const place = target.from && toPlace(target.from)
  const isOn = protocol.isOn()
  const color = protocol.mode && colors[protocol.mode]
  const degrees = (value: number | undefined) => ({ value: String(value ?? '--'), unit: '℃' })
  const countdown: DetailBarEntry = {
    source: Timer,
    text: I18n.t('DEVICE_DETAIL_TIMER_DELAY'),
    badge: Number(Boolean(describeCountdown(protocol))),
    // The refusal comes first: if a plan can't be made for this thing, its reason is shown and the
    // picker never opens.
    onPress() {
      const refusal = refusePlan(thing)
      if (refusal) return toast(refusal)
      openSheet(I18n.t('DEVICE_DETAIL_TIMER_DELAY'), (close) => (
        <CountdownSchedulePicker thing={thing} onDone={close} />
      ))
    },
  }
  // At 29.5 the plus button leads to 30, whose place 44 stretches the ring by one; at lower
  // targets it ends at 43. Dragging only shows a value, and releasing sets it. A running countdown
  // takes the note's place from the power reading.
  return (
    <DetailPage
      isOn={isOn}
      glow={color ?? null}
      top={
        <Surroundings
          measures={[
            { name: I18n.t('INDOORS'), ...degrees(protocol.indoor_temperature) },
            { name: I18n.t('OUTDOORS'), ...degrees(protocol.outdoor_temperature) },
          ]}
        />
      }
      hero={
        <TargetWheel
          value={String(target.shown ?? '--')}
          isOn={isOn}
          color={color}
          ring={{ min: ringStart, max: Math.max(ringEnd, place ?? 0), step: 1, value: place }}
          toDegrees={toTarget}
          onDrag={(next) => target.show(toTarget(next))}
          onRelease={(next) => target.set(toTarget(next))}
          onCancel={target.cancel}
          onLess={() => target.step((from) => from - 0.5)}
          onMore={() => target.step((from) => from + 0.5)}
          power={powerPicture(thing, options)}
        />
      }
      note={describeCountdown(protocol) ?? writePower(protocol)}
      bar={[powerEntry(thing, options), countdown]}
    >
      <WhileOn isOn={isOn}>
        <Choices {...{ thing, protocol }} />
      </WhileOn>
    </DetailPage>
  )
})
