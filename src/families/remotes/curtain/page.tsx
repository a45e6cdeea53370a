import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { keeperOf, mainOf, moveTo } from '../../../things/kits/motor/drive'
import { getLimitPages } from '../../../things/kits/motor/limitPages'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { PresetRow } from '../../../things/kits/motor/PresetRow'
import { SetupWizard } from '../../../things/kits/motor/SetupWizard'
import { useQuickSetup } from '../../../things/kits/motor/useQuickSetup'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { CURTAIN_PROTOCOL } from './protocol'

const kind = 'curtains'
/** Begins and ends the time in which the motor learns its way. */
const [learns, isDone] = [1, 2]

export default detailScreen(CURTAIN_PROTOCOL, function CurtainDetail({ thing, navigation, protocol: own }) {
  const protocol = stateOf(mainOf(thing), CURTAIN_PROTOCOL) ?? own
  const { drive } = protocol
  const isCalibrated = protocol.isCalibrated()
  const setup = useQuickSetup(thing, protocol, isCalibrated)
  /** The learning ends first: whatever stops the motor after that is no end of its way. */
  const leave = (end: () => void) => () => {
    void commandThing(thing, { calibration: isDone })
    end()
  }
  return (
    <DetailPage bar={getTimerEntries(navigation, thing)}>
      <MotorPanel thing={thing} drive={drive} kind={kind} />
      {DeviceFunctionCreator.isSupportCurtainPreference(thing) && (
        <PresetRow
          thing={keeperOf(thing)}
          kind={kind}
          isForward
          tip={isCalibrated ? undefined : I18n.t('SET_ITINERARY_TIP')}
          place={protocol.place}
          recall={(place) => void moveTo(thing, drive, place)}
        />
      )}
      <SetupWizard
        {...setup}
        onSkip={leave(setup.onSkip)}
        onFinish={leave(setup.onFinish)}
        pages={getLimitPages({
          thing,
          drive,
          kind,
          start: () => commandThing(thing, { calibration: learns }),
          stop: () => commandThing(thing, protocol._stop()),
        })}
      />
    </DetailPage>
  )
})
