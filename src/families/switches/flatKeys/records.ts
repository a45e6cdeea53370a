import { getMultiChannelActionStr2, getSingleChannelActionStr2 } from '../../../things/history/switchRecords'
import type { OperateRecordTemplate } from '../../../things/templates/template'

/** Texts for the history of switches that report a channel as true or false, in place of "on" or "off". */
export const flatRecords = (size: number): OperateRecordTemplate => ({
  getActionDescStr: (record, tags) =>
    size === 1 ? getSingleChannelActionStr2(record) : getMultiChannelActionStr2(record, size, tags),
})
