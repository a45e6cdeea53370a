/*
 * Draws the choice between a share without an end and one that ends, and the switch for timers. It
 * keeps no state of its own: the values come from the parent, and a press goes back through
 * `onChange` as a part with one field. The parent has to merge that part and pass the result in
 * again before the rows look different.
 */
import dayjs from 'dayjs'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { EndRow, toMinute } from '../../../things/sharing/EndRow'
import { CalendarClock, Endless } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

/** The end that is proposed first: tomorrow at this time. */
const getFirstEnd = (): number => toMinute(dayjs(now()).add(1, 'day').valueOf())

interface Props {
  /**
   * Undefined or 0 picks the first row and hides the row for the end.
   */
  expiredAt?: number
  updateTimers: boolean
  onChange(part: { expiredAt?: number } | { updateTimers: boolean }): void
}

/** Asks how long a receiver has a device, and what they may do with it. */
export function TermFields({ expiredAt, updateTimers, onChange }: Props) {
  // Called without an argument, it still passes the key `expiredAt`, so that spreading the part
  // over the old terms clears the end.
  const setEnd = (next?: number) => onChange({ expiredAt: next })
  // A press on the second row does nothing while an end is set, so a chosen end isn't reset to
  // tomorrow.
  return (
    <>
      <Group>
        <Row
          icon={Endless}
          name={I18n.t('SHARE_FOREVER')}
          description={I18n.t('SHARE_FOREVER_DESC')}
          picked={!expiredAt}
          onPress={() => setEnd()}
        />
        <Row
          icon={CalendarClock}
          name={I18n.t('SHARE_FOR_A_TIME')}
          description={I18n.t('SHARE_FOR_A_TIME_DESC')}
          picked={Boolean(expiredAt)}
          onPress={() => expiredAt || setEnd(getFirstEnd())}
        />
        {expiredAt && <EndRow name={I18n.t('SHARE_ENDS')} end={expiredAt} onChange={setEnd} />}
      </Group>
      <Group note={I18n.t('SHARE_TIMERS_STAY')}>
        <Row
          name={I18n.t('SHARE_TIMERS')}
          description={I18n.t('SHARE_TIMERS_DESC')}
          on={updateTimers}
          onToggle={(next) => onChange({ updateTimers: next })}
        />
      </Group>
    </>
  )
}
