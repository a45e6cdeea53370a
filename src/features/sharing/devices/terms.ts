import { I18n } from '../../../core/texts/I18n'
import { joinList } from '../../../core/util/words'
import { describeEnd } from '../../../things/sharing/people'
import type { Terms } from './DeviceShareStore'

/** "Until 24 Dec, without timers" */
export const describeTerms = ({ expiredAt, authority }: Terms): string =>
  joinList([
    expiredAt ? describeEnd(expiredAt) : I18n.t('SHARE_FOREVER'),
    ...(authority?.updateTimers === false ? [I18n.t('SHARE_NO_TIMERS')] : []),
  ])

/** The button that shares says what it does. */
export const nameShare = (count: number): string =>
  count === 1 ? I18n.t('SHARE_ONE_DEVICE') : I18n.t('SHARE_SO_MANY', { count })
