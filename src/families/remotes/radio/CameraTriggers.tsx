import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { globalPush } from '../../../core/navigation/navigation'
import { findPressed, getChannels, RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { getLabel, identify } from './records'

interface Props {
  device: Thing
  /** The saved trigger. */
  trigger?: { expression?: string } | null
  callBack(record: object): void
}
const event = { desc: 'RF_REMOTE_PRESSED', eventDesc: 'remotePressed' }

/** Chooses the key of a radio remote that makes a camera record when it is pressed. */
export const CameraTriggers = observer(function CameraTriggers({ device, trigger, callBack }: Props) {
  const [expression, setExpression] = useState(trigger?.expression ?? '')
  const channel = findPressed(expression) ?? NaN
  const key = RfBridgeRemoteUtil.getItemOfButtonNameByRfchl(channel, device)
  const saveTrigger = (record: { serverStr?: string }) => {
    setExpression(record.serverStr ?? '')
    callBack(record)
  }
  return (
    <Group>
      {RfBridgeRemoteUtil.getHubsRemoteInfo(device).map((remote) => {
        const { name, buttonName } = remote
        const openKeyChoice = () =>
          globalPush('RfTriggerChooseScreen', { buttonName, triggerDate: event, callBack: saveTrigger })
        const picked = getChannels(remote).includes(channel)
        const description = picked && key ? getLabel(key) : undefined
        return <Row key={identify(remote)} {...{ name, picked, description }} onPress={openKeyChoice} />
      })}
    </Group>
  )
})
