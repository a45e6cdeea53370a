import type { Authority } from '../../../connectivity/devices/ShareHttp'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { joinList } from '../../../core/util/words'
import { describeEnd } from '../../../things/sharing/people'
import type { Terms } from './DeviceShareStore'

/** The text for each right that a receiver lacks. */
const lacks: Record<keyof Authority, TextKey> = { updateTimers: 'SHARE_NO_TIMERS' }

/** Says for how long a device is shared, and what receivers may not do: "Until 24 Dec, without timers". */
export const describeTerms = ({ expiredAt, authority }: Terms): string =>
  joinList([
    expiredAt ? describeEnd(expiredAt) : I18n.t('SHARE_FOREVER'),
    ...Object.entries(lacks).flatMap(([right, text]) =>
      authority?.[right as keyof Authority] === false ? I18n.t(text) : [],
    ),
  ])

/** Labels the button that shares this many devices. */
export const nameShare = (count: number): string =>
  count === 1 ? I18n.t('SHARE_ONE_DEVICE') : I18n.t('SHARE_SO_MANY', { count })
