/*
 * Shows a curtain motor's page: its controls, its saved positions and the wizard that teaches it
 * where the curtain ends. Learning is a sequence of commands to the motor: begin, a stop at an end
 * position, then the end of learning. The wizard's callbacks send them, and `hasStopped` carries
 * the progress between them.
 */
import { useRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { settingsOwner, shownDevice, moveTo } from '../../../things/kits/motor/drive'
import { getLimitPages } from '../../../things/kits/motor/limitPages'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { PresetRow } from '../../../things/kits/motor/PresetRow'
import { SetupWizard } from '../../../things/kits/motor/SetupWizard'
import { useQuickSetup } from '../../../things/kits/motor/useQuickSetup'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { CURTAIN_PROTOCOL } from './protocol'

const kind = 'curtains'
/** Values of `calibration`: the motor begins to learn its end positions, and has learned them. */
const [begin, end] = [1, 2]

export default detailScreen(CURTAIN_PROTOCOL, function CurtainDetail({ thing, navigation, protocol: own }) {
  // What is displayed can come from another device's state, with this one's own as the fallback.
  // The calibration commands below still go to `thing`.
  const protocol = stateOf(shownDevice(thing), CURTAIN_PROTOCOL) ?? own
  const { drive } = protocol
  const isCalibrated = protocol.isCalibrated()
  const needsSetup = !isCalibrated && DeviceFunctionCreator.isSupportInitialSetup(thing)
  const setup = useQuickSetup(thing, protocol, isCalibrated)
  // A ref, because it must outlast renders between two attempts to finish, and changing it needn't
  // draw anything.
  const hasStopped = useRef(false)
  const endLearning = () => commandThing(thing, { calibration: end })
  return (
    <DetailPage bar={getTimerEntries(navigation, thing)}>
      <MotorPanel thing={thing} drive={drive} kind={kind} />
      {DeviceFunctionCreator.isSupportCurtainPreference(thing) && (
        <PresetRow
          thing={settingsOwner(thing)}
          kind={kind}
          isForward
          tip={needsSetup ? I18n.t('SET_ITINERARY_TIP') : undefined}
          canSave={isCalibrated}
          place={protocol.place}
          recall={(place) => void moveTo(thing, drive, place)}
        />
      )}
      <SetupWizard
        {...setup}
        onSkip={() => {
          void endLearning() // first: while it learns, a stop would set an end position
          setup.onSkip()
        }}
        pages={getLimitPages({
          thing,
          drive,
          kind,
          start() {
            // A new round of learning needs its own stop; a leftover `true` would make `finish`
            // skip it.
            hasStopped.current = false
            return commandThing(thing, { calibration: begin })
          },
          stop: () => commandThing(thing, protocol._stop()),
          // If the stop is accepted but the end of learning is refused, the next call skips the
          // stop and sends only `calibration` 2. If the stop itself is refused, the result is
          // false and learning isn't ended.
          async finish() {
            // after a refusal only what was refused is sent again
            hasStopped.current ||= await commandThing(thing, protocol._stop())
            return hasStopped.current && endLearning()
          },
        })}
      />
    </DetailPage>
  )
})
