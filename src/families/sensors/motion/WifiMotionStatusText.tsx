import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { StatusLine } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { WIFI_MOTION_PROTOCOL } from './protocol'

const getDot = (isOn: boolean) => (isOn ? '#75d548' : '#9B9B9B')

/** Movement, and how light it is for those that see it. */
export const WifiMotionStatus = observer(function WifiMotionStatus({ thing }: { thing: Thing }) {
  const { motion, light } = stateOf(thing, WIFI_MOTION_PROTOCOL) ?? {}
  return (
    <View style={{ flexDirection: 'row', gap: HorizontalSize(24) }}>
      <StatusLine text={I18n.t(motion === 1 ? 'WIFI_MOTION' : 'WIFI_MOTION_NONE')} dot={getDot(motion === 1)} />
      {DeviceFunctionCreator.isSupportPhotosensitive(thing) && (
        <StatusLine
          text={I18n.t(light === 1 ? 'WIFI_MOTION_LIGHT' : 'WIFI_MOTION_LIGHT_NONE')}
          dot={getDot(light === 1)}
        />
      )}
    </View>
  )
})
