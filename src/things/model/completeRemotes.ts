import type { Result } from '../../core/result'
import { I18n } from '../../core/texts/I18n'
import { isRecord, toList } from '../../core/util/outside'
import { changeRecord } from '../changes/changeRecord'
import { putTags } from '../changes/changeTag'
import { readItem } from '../changes/readItem'
import type { RfRemote } from './DeviceTags'
import type { Thing } from './Thing'

/** The type of a gateway that learns doorbells by itself, without a name. */
const doorbellGateway = 98
/** The `remote_type` of doorbells. */
const doorbell = '7'

interface LearnedChannel {
  rfChl: number
  remoteType?: number | string
}
const hasChannel = (remote: RfRemote | null, rfChl: number): boolean =>
  toList(remote?.buttonName).some((button) => isRecord(button) && Object.hasOwn(button, rfChl))

/** Adds a named doorbell for each learned channel that no remote has. */
function complete(remotes: readonly RfRemote[], learned: readonly LearnedChannel[]): RfRemote[] {
  const name = I18n.t('MY_SMART_BELL')
  let next = [...remotes]
  for (const { rfChl, remoteType } of learned) {
    // a doorbell that the user has named keeps its name
    const isOther = (remote: RfRemote) =>
      hasChannel(remote, rfChl) &&
      remoteType !== undefined &&
      ![String(remoteType), doorbell].includes(remote.remote_type)
    next = next.map((remote) => (isOther(remote) ? { ...remote, remote_type: doorbell, name } : remote))
    if (!next.some((remote) => hasChannel(remote, rfChl)))
      next.push({ buttonName: [{ [rfChl]: I18n.t('RF_BRIDGE_BUTTONNAME') }], name, remote_type: doorbell })
  }
  return next
}

/** Gives every doorbell that the gateway reports a record of its own; they are kept when the cloud has taken them. */
export async function completeRemotes({ uiid, itemType, deviceid, unwatchedParams, tags }: Thing): Promise<void> {
  const learned = toList<LearnedChannel>(unwatchedParams['rfList']).filter(isRecord)
  if (uiid !== doorbellGateway || !learned.length) return
  const findMissing = (remotes: readonly RfRemote[]) => {
    const next = complete(remotes, learned)
    return JSON.stringify(next) === JSON.stringify(remotes) ? undefined : next
  }
  if (!findMissing(tags.zyx_info)) return
  const { error, record } = await changeRecord<RfRemote[], Result>({
    key: `zyx_info of ${deviceid}`,
    read: async () => toList((await readItem({ itemType, deviceid }, 'tags.zyx_info'))['tags'].zyx_info),
    change: findMissing,
    write: (remotes) => putTags({ deviceid }, { zyx_info: remotes }),
  })
  if (error === 0) tags.zyx_info = record!
}
