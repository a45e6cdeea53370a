import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import type { Motion } from '../../../things/kits/motor/drive'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { ROLLING_DOOR_PROTOCOL, WINDOW_OPENER_PROTOCOL } from './protocol'

/** A door at its end can't go on. */
function getEnds({ params }: ROLLING_DOOR_PROTOCOL): Motion[] {
  const [per, statu] = [toNumber(params['per'], -1), toNumber(params['statu'])]
  return [
    ...(statu === 5 || per === 100 ? (['open'] as const) : []),
    ...(statu === 6 || per === 0 ? (['close'] as const) : []),
  ]
}

/** Without a position nothing else shows that it has heard. */
function confirm(motion: Motion): void {
  if (motion !== 'pause')
    ToastUtil.showToast(I18n.t(motion === 'open' ? 'rolling_door_status_5' : 'rolling_door_status_6'))
}

const doorPage = (getDisabled: (protocol: ROLLING_DOOR_PROTOCOL) => readonly Motion[]) =>
  detailScreen(ROLLING_DOOR_PROTOCOL, function RollingDoorDetail({ thing, navigation, protocol }) {
    const isLocked = protocol._isChildLockEnabled()
    return (
      <DetailPage bar={getTimerEntries(navigation, thing)}>
        <MotorPanel
          thing={thing}
          drive={protocol.drive}
          kind={protocol instanceof WINDOW_OPENER_PROTOCOL ? 'shutter' : 'door'}
          disabled={isLocked ? undefined : getDisabled(protocol)}
          tip={isLocked ? I18n.t('DOOR_CHILD_LOCK_ON') : undefined}
          onMoved={protocol._hasPerField() ? undefined : confirm}
        />
      </DetailPage>
    )
  })

export const plain = doorPage(() => [])
export const endStop = doorPage(getEnds)
