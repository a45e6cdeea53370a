import type { ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row, type RowProps } from '../../../ui/page/Row'

/** The sensitivity with which motion detection is turned on the first time. 0 is off. */
export const defaultLevel = 2
const levels = [
  { level: 1, name: 'LOW_SENSITIVITY' },
  { level: 2, name: 'MEDIUM_SENSITIVITY' },
  { level: 3, name: 'HIGHT_SENSITIVITY' },
] as const

interface Props {
  level: number
  isNotified: boolean
  /** Disables the rows for guests, see `ownersOnly`. */
  disabledForGuests?: Pick<RowProps, 'disabled' | 'onDisabled'>
  onToggle(isOn: boolean): unknown
  onLevel(level: number): unknown
  onNotice(isOn: boolean): unknown
  /** More settings, shown while detection is on. */
  children?: ReactNode
}

/** The rows of motion detection: on or off, sensitivity, notices. */
export function MotionRows({ level, isNotified, disabledForGuests, onToggle, onLevel, onNotice, children }: Props) {
  return (
    <>
      <Group>
        <Row
          name={I18n.t('MEARI_MOTION_CHECK')}
          description={I18n.t('TO_MONITOR_MOVING_OBJ')}
          on={level > 0}
          onToggle={onToggle}
          {...disabledForGuests}
        />
      </Group>
      {level > 0 && (
        <>
          <Group title={I18n.t('CAMERA_SENSITIVITY')}>
            {levels.map((one) => (
              <Row
                key={one.level}
                name={I18n.t(one.name)}
                picked={one.level === level}
                onPress={() => void onLevel(one.level)}
                {...disabledForGuests}
              />
            ))}
          </Group>
          <Group>
            <Row name={I18n.t('CAMERA_NOTIFICATION_PUSH')} on={isNotified} onToggle={onNotice} {...disabledForGuests} />
            {children}
          </Group>
        </>
      )}
    </>
  )
}
