import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { RF_HUBS_PROTOCOL } from './protocol'
import { getChannel, getLabel } from './records'

interface Props {
  deviceEntity: Thing
  /** The chosen key, by the number under which the hub stores it. */
  rfChl?: number
  onAfterSelectOperation(rfChl: number): void
}

/** Chooses a key of the hub's remotes, for a scene or a timer. Keys without a code are disabled. */
export const RfChannelPicker = observer(function RfChannelPicker(props: Props) {
  const { deviceEntity, onAfterSelectOperation } = props
  const [chosen, setChosen] = useState(props.rfChl)
  const learned = stateOf(deviceEntity, RF_HUBS_PROTOCOL)?.rfList ?? []
  const remotes = RfBridgeRemoteUtil.getHubsRemoteInfo(deviceEntity)
  const chooseChannel = (rfChl: number) => {
    setChosen(rfChl)
    onAfterSelectOperation(rfChl)
  }
  if (!remotes.length)
    return <EmptyState drawing="noDevices" title={I18n.t('REMOTE_EMPTY')} desc={I18n.t('REMOTE_EMPTY_DESC')} />
  return (
    <View style={{ gap: VerticalSize(28) }}>
      {remotes.map((remote) => (
        <Group key={RfBridgeRemoteUtil.getRfChlsStringFromZyxInfo(remote)} title={remote.name}>
          {remote.buttonName.map((button) => {
            const rfChl = getChannel(button)
            const isLearned = RfBridgeRemoteUtil.isRfBridgeRemoteButtonStudy(button, learned)
            return (
              <Row
                key={rfChl}
                name={getLabel(button)}
                description={isLearned ? undefined : I18n.t('RF_NOT_LEARNED')}
                picked={rfChl === chosen}
                disabled={!isLearned}
                onDisabled={() => toast('KEY_SWITCH_UN_STUDY')}
                onPress={() => chooseChannel(rfChl)}
              />
            )
          })}
        </Group>
      ))}
    </View>
  )
})
