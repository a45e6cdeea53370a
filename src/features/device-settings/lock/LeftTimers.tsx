/*
 * Draws a group with a row for each timer that findLeftTimers returns, and one delete row below
 * them. The list is worked out again on every render, so the group disappears once no such timer
 * is left.
 */
import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { nameTimer } from '../../../things/kits/channelSwitch/nameTimer'
import type { Thing } from '../../../things/model/Thing'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { deleteLeftTimers, findLeftTimers } from './locks'

/** Shows and deletes timers of locked channels, such as those that couldn't be deleted when the lock was turned on. */
export const LeftTimers = observer(function LeftTimers({ thing }: { thing: Thing }) {
  const timers = findLeftTimers(thing)
  if (!timers.length) return null
  const remove = async () => {
    // Declining the question deletes nothing. The deletion goes by the channels that are locked at
    // that moment, not by the rows shown.
    if (await askToDelete({ title: I18n.t('LOCK_TIMERS_TITLE') })) await LoadingUtil.during(deleteLeftTimers(thing))
  }
  return (
    <Group title={I18n.t('LOCK_LEFT_TIMERS')}>
      {timers.map((timer) => (
        <Row key={timer.mId} name={nameTimer(timer)} description={timer.listItemOperationDesc(thing, timer.do)} />
      ))}
      <Row danger name={I18n.t('DELETE')} onPress={() => void remove()} />
    </Group>
  )
})
