/*
 * Builds the detail page of a Zigbee curtain, which changes with `canPercentControl()`, that is,
 * with whether the motor knows its end positions. Without them the page of a single curtain shows
 * a tip, presets can't be saved, and the drawing follows a guess instead of reports. Motions from
 * the panel reach `useProbableMotion` through `onMoved`, which then steps the protocol's slider
 * value on a timer. The setup wizard starts and stops the learning by commands to the device.
 * Groups get no battery, presets or wizard.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { commandThing } from '../../../things/command/commandThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { type Motion, moveTo } from '../../../things/kits/motor/drive'
import { getLimitPages } from '../../../things/kits/motor/limitPages'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { PresetRow } from '../../../things/kits/motor/PresetRow'
import { SetupWizard } from '../../../things/kits/motor/SetupWizard'
import { useQuickSetup } from '../../../things/kits/motor/useQuickSetup'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getKind } from './kinds'
import { PowerWarning } from './PowerWarning'
import { learning, ZIGBEE_CURTAIN_PROTOCOL } from './protocol'

type Props = DetailProps & { protocol: ZIGBEE_CURTAIN_PROTOCOL }

/** The battery, and a warning if the curtain may go offline for lack of power. */
const Battery = observer(function Battery({ thing, protocol }: Pick<Props, 'thing' | 'protocol'>) {
  // With -1 as the fallback, a battery that was never reported hides the row, while a real 0 is
  // still shown.
  const battery = toNumber(protocol.battery, -1)
  const isShown = !thing.groupThing && DeviceFunctionCreator.isSupportCurtainBatteryControl(thing)
  if (!isShown || battery < 0) return null
  // Needs both a template made with `isAlarm` and a reported `supportPowConfig` of exactly 0. A
  // device that hasn't reported the parameter gets no warning.
  const isWeak = thing.template.detailTemplate.isAlarm && thing.params['supportPowConfig'] === 0
  return (
    <View
      style={{
        flexDirection: 'row',
        justifyContent: 'flex-end',
        alignItems: 'center',
        gap: HorizontalSize(12),
        paddingHorizontal: HorizontalSize(36),
      }}
    >
      {isWeak && <PowerWarning />}
      <BatteryLevelImage battery={battery} />
    </View>
  )
})

/** The buttons for schedules. They are disabled until the end positions are set. */
function getBar({ thing, navigation, protocol: { motorClb, isLearning } }: Props): DetailBarEntry[] {
  if (!DeviceFunctionCreator.isSupportGatewayControlSubDeviceTimer(thing)) return []
  const entries = getTimerEntries(navigation, thing)
  // Any reported `motorClb` but the learning value lets the entries through, whereas
  // `canPercentControl()` asks for exactly `normal`.
  if (motorClb && !isLearning) return entries
  const explain = () => toast('SET_ITINERARY_TIP')
  // The entry is spread first, so that `resting` and the explaining `onPress` replace its own
  // values while the rest of it stays.
  return entries.map((entry) => ({ ...entry, resting: true, onPress: explain }))
}

/**
 * Milliseconds between two guessed steps. At 5 percent a step, a drawing that starts at 50 reaches
 * an end after 10 steps, so in about 5 seconds.
 */
const stepTime = 500
/** Moves the drawn curtain by a guess. For motors without end positions, which report nothing while they move. */
function useProbableMotion(protocol: ZIGBEE_CURTAIN_PROTOCOL): (motion: Motion) => void {
  // Kept in a ref, so that the timer's handle survives new renders and a change of it causes none.
  const timer = useRef<ReturnType<typeof setInterval>>(undefined)
  const stop = () => clearInterval(timer.current)
  // Ends a running timer when the page closes; it would otherwise go on changing the protocol's
  // slider value.
  useEffect(() => stop, [])
  return (motion) => {
    // Once the end positions are known, the motor's reports move the slider, and guessed steps
    // would work against them.
    if (protocol.canPercentControl()) return
    // The previous timer has to end before the next begins, or two of them would push the slider
    // at once and the older could no longer be stopped.
    stop()
    if (motion === 'pause') return protocol.guessHalfWay()
    // `guessStep` returns true when it has reached 0 or 100, and the timer then ends itself.
    timer.current = setInterval(() => protocol.guessStep(motion) && stop(), stepTime)
  }
}

export default detailScreen(ZIGBEE_CURTAIN_PROTOCOL, function ZigbeeCurtainDetail(props) {
  const { thing, protocol } = props
  const { drive } = protocol
  const kind = getKind(thing)
  const canGoToPlace = protocol.canPercentControl()
  const tip = canGoToPlace || thing.groupThing ? undefined : I18n.t('SET_ITINERARY_TIP')
  const setup = useQuickSetup(thing, protocol, canGoToPlace)
  const follow = useProbableMotion(protocol)
  const skipSetup = () => {
    // a second stop would set the other end position, so the learning starts again before the motor is stopped
    if (protocol.isLearning) void commandThing(thing, { motorClb: learning })
    setup.onSkip()
  }
  return (
    <DetailPage top={<Battery {...{ thing, protocol }} />} bar={getBar(props)}>
      <MotorPanel thing={thing} drive={drive} kind={kind} tip={tip} onMoved={follow} />
      {!thing.groupThing && DeviceFunctionCreator.isSupportCurtainPreference(thing) && (
        <PresetRow
          thing={thing}
          kind={kind}
          isForward
          tip={DeviceFunctionCreator.isSupportInitialSetup(thing) ? tip : undefined}
          canSave={canGoToPlace}
          place={protocol.place}
          recall={(place) => void moveTo(thing, drive, place)}
        />
      )}
      {!thing.groupThing && (
        <SetupWizard
          {...setup}
          mustFinish={protocol.isLearning}
          onSkip={skipSetup}
          pages={getLimitPages({
            thing,
            drive,
            kind,
            start: () => commandThing(thing, { motorClb: learning }),
            stop: () => commandThing(thing, protocol._stop()),
          })}
        />
      )}
    </DetailPage>
  )
})
