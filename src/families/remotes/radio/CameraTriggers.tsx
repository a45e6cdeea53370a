import { observer } from 'mobx-react-lite'
import { globalPush } from '../../../core/navigation/navigation'
import { getChannels, RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

interface Props {
  device: Thing
  /** As it is saved. */
  trigger?: { expression?: string } | null
  callBack(record: object): void
}
const event = { desc: 'RF_REMOTE_PRESSED', eventDesc: 'remotePressed' }

/** Which remote a camera records by. */
export const CameraTriggers = observer(function CameraTriggers({ device, trigger, callBack }: Props) {
  const [, channel] = /rfTrig(\d+)/.exec(trigger?.expression ?? '') ?? []
  return (
    <Group>
      {RfBridgeRemoteUtil.getHubsRemoteInfo(device).map((remote) => {
        const { name, buttonName } = remote
        const choose = () => globalPush('RfTriggerChooseScreen', { buttonName, triggerDate: event, callBack })
        const picked = channel !== undefined && getChannels(remote).includes(Number(channel))
        return <Row key={getChannels(remote).join()} {...{ name, picked }} onPress={choose} />
      })}
    </Group>
  )
})
