import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { QXDeviceCard2 } from '../../../things/cards/cards'
import { type BottomProps, StatusLine } from '../../../things/cards/parts'
import { DescriptionRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { findPressed } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { readRequest } from '../../../things/history/records'
import { later, laterView } from '../../../things/templates/later'
import type { OperateRecordTemplate } from '../../../things/templates/template'
import { DoorbellPicture } from '../../../things/templates/pictures'
import { BridgePicture } from '../pictures'
import { describeHub } from './hubWords'
import { DOORBELL_GATEWAY_PROTOCOL, RF_HUBS_PROTOCOL } from './protocol'
import { armTimers, channelTimers, describeReceivedKey } from './timers'

const CameraTriggers = laterView(async () => (await import('./CameraTriggers')).CameraTriggers)

const RfRemoteNameComponent = observer(function RfRemoteNameComponent({ thing }: BottomProps) {
  return <StatusLine text={describeHub(thing)} />
})
const RfHubListItem = (props: { thing: Thing; navigation: ScreenNavigation }) => (
  <DescriptionRowListItemComponent {...props} bottomDesComponent={RfRemoteNameComponent} />
)
const hubItems = listItems(
  (thing, navigation) => (
    <QXDeviceCard2
      {...{ thing, navigation }}
      renderOffLineComponent
      bottomDesComponent={() => <RfRemoteNameComponent thing={thing} />}
    />
  ),
  (thing, navigation) => <RfHubListItem {...{ thing, navigation }} />,
)

const scenes = () => import('./scenes')

/** The words for the history, from the channel in each record. */
const records: OperateRecordTemplate = {
  getActionDescStr(record, thing: Thing) {
    const channel = findPressed(JSON.stringify(readRequest(record)))
    return channel === undefined ? '' : describeReceivedKey(thing, channel)
  },
}

/** Hubs that receive and send the signals of radio remotes. */
export default [
  deviceType({
    uiid: 28,
    name: 'Radio bridge',
    page: 'Uiid28_RfBridge_DetailScreen',
    protocol: RF_HUBS_PROTOCOL,
    icon: BridgePicture,
    list: hubItems,
    device: { mdnsSupport: true },
    features: ['S_LED', 'LOCAL_CTL', 'LOOP_TIMING'],
    timers: channelTimers,
    scenes: later(async () => (await scenes()).bridgeScenes),
    more: {
      detailTemplate: { operateRecordTemplate: records },
      deviceSceneTemplate: {
        deviceFeatureSceneTrigger: {
          deviceSceneTriggerProtocol: {
            getTriggerDesc: (expression, device) =>
              describeReceivedKey(device, findPressed(expression) ?? NaN) || I18n.t('RF_REMOTE_PRESSED'),
          },
          deviceSceneTriggerComp: (device, trigger, callBack) => <CameraTriggers {...{ device, trigger, callBack }} />,
        },
        supportCameraEvent: true,
      },
    },
  }),
  deviceType({
    uiid: 98,
    name: 'Doorbell gateway',
    page: 'Uiid98_DoorBell_DetailScreen',
    pageProps: { isCameraBindAble: true },
    protocol: DOORBELL_GATEWAY_PROTOCOL,
    icon: DoorbellPicture,
    list: hubItems,
    features: ['S_LED'],
    timers: armTimers,
    scenes: later(async () => (await scenes()).gatewayScenes),
    more: { detailTemplate: { operateRecordTemplate: records } },
    printName: 'uiid_98_template',
  }),
]
