import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import type { Motion } from '../../../things/kits/motor/drive'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { PanelTop } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { ROLLING_DOOR_PROTOCOL, WINDOW_OPENER_PROTOCOL } from './protocol'

/** The keys that are disabled: "open" while the door is open, "close" while it is closed. */
const getDisabledKeys = ({ place }: ROLLING_DOOR_PROTOCOL): Motion[] =>
  place === 100 ? ['open'] : place === 0 ? ['close'] : []

/** The button that tilts a window, for windows that can be tilted. */
function useTilt(protocol: ROLLING_DOOR_PROTOCOL): DetailBarEntry[] {
  const [asked, ask] = useAsked<'tilt'>()
  const { thing } = protocol
  if (!(protocol instanceof WINDOW_OPENER_PROTOCOL && DeviceFunctionCreator.isSupportWindowOpenerInside(thing)))
    return []
  const isLocked = protocol._isChildLockEnabled()
  const tilt = () => void ask('tilt', commandThing(thing, protocol._dType(WINDOW_OPENER_PROTOCOL.D_TYPE_6)))
  return [
    {
      source: PanelTop,
      text: I18n.t('IN_DOWN'),
      chosen: protocol.isTilted(),
      busy: Boolean(asked),
      resting: isLocked,
      onPress: isLocked ? () => toast('DOOR_CHILD_LOCK_ON') : tilt,
    },
  ]
}

/** Tells the user that a command has worked. For doors that don't report a position: nothing else would show it. */
function showSuccess(motion: Motion): void {
  if (motion !== 'pause') toast(motion === 'open' ? 'rolling_door_status_5' : 'rolling_door_status_6')
}

/** Creates the page of a door. `getDisabled` names the keys that can't be pressed now. */
const doorPage = (getDisabled: (protocol: ROLLING_DOOR_PROTOCOL) => readonly Motion[]) =>
  detailScreen(ROLLING_DOOR_PROTOCOL, function RollingDoorDetail({ thing, navigation, protocol }) {
    const isLocked = protocol._isChildLockEnabled()
    const tilt = useTilt(protocol)
    return (
      <DetailPage bar={[...getTimerEntries(navigation, thing), ...tilt]}>
        <MotorPanel
          thing={thing}
          drive={protocol.drive}
          kind={protocol instanceof WINDOW_OPENER_PROTOCOL ? 'shutter' : 'door'}
          disabled={isLocked ? undefined : getDisabled(protocol)}
          tip={isLocked ? I18n.t('DOOR_CHILD_LOCK_ON') : undefined}
          onMoved={protocol._hasPerField() ? undefined : showSuccess}
        />
      </DetailPage>
    )
  })

/** The page of a gate. All its keys can always be pressed. */
export const RollingGateScreen = doorPage(() => [])
/** The page of a door or window. The key for the end that is reached is disabled. */
export const RollingDoorScreen = doorPage(getDisabledKeys)
