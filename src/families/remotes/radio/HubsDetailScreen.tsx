import { useState } from 'react'
import { View } from 'react-native'
import { VibrateManager } from '../../../core/events/VibrateManager'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { tellFailure } from '../../../things/command/tellFailure'
import { useAsked } from '../../../things/command/useAsked'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getCycleEntries, getTimerEntries } from '../../../things/detail/timerEntries'
import { AlarmHistoryApi } from '../../../things/history/AlarmHistoryApi'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { RfRemote } from '../../../things/model/DeviceTags'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { describeHangingScenes, findHangingScenes } from '../../../things/scenes/hangingScenes'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { Plus, Timer } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { QXImage } from '../../../ui/touch/QXImage'
import { askHub } from './askHub'
import { describeHub, isArmed } from './hubWords'
import { DOORBELL_GATEWAY_PROTOCOL, RF_HUBS_PROTOCOL } from './protocol'
import {
  alarm,
  type Button,
  changeRemote,
  curtain,
  getChannel,
  getChannels,
  hasRoom,
  identify,
  remotesOf,
} from './records'
import { removeRemote } from './removeRemote'
import { RfRemoteListComponent } from './RfRemoteListComponent'
import { useHold } from './useHold'

/** Does something if the user owns the hub; shows a message if not. */
const forOwner = (thing: Thing, act: () => unknown): void => (isOwners(thing) ? void act() : toast('SHARED_NOT_AUTH'))

/** Sends the code of a key. Borrowers and members may do so, too. */
async function onPressRemote(thing: Thing, protocol: RF_HUBS_PROTOCOL, button: Button): Promise<void> {
  if (!RfBridgeRemoteUtil.isRfBridgeRemoteButtonStudy(button, protocol.rfList)) return toast('KEY_SWITCH_UN_STUDY')
  const channel = getChannel(button)
  const remote = RfBridgeRemoteUtil.getRemoteByRfchl(channel, thing)
  const about = remote?.remote_type === curtain ? identify(remote) : String(channel) // “Stop” replaces a waiting “Open”
  const result = await askHub(thing, channel, protocol.getTransmitApi(), 'transmit', about)
  if (result.error === 0) VibrateManager.getInstance().vibrate(thing)
  else tellFailure(thing, result)
}

/** Clears the history of a deleted remote. */
type ClearHistory = (thing: Thing, remote: RfRemote) => Promise<unknown> | undefined
/** Clears only the history of alarms. It is stored under the channel of their first button. */
const clearAlarms: ClearHistory = ({ deviceid }, remote) => {
  const [channel] = getChannels(remote)
  const hasAlarms = remote.remote_type === alarm && channel !== undefined
  return hasAlarms ? AlarmHistoryApi.deleteAlarmHistory(deviceid, 'rf', channel) : undefined
}
/** Clears the history of all keys. */
const clearAll: ClearHistory = ({ deviceid }, remote) => {
  const channels = RfBridgeRemoteUtil.getRfChlsStringFromZyxInfo(remote)
  return channels ? AlarmHistoryApi.deleteAlarmHistory(deviceid, 'rf', undefined, channels) : undefined
}

/** Asks the user, then deletes a remote with its history. */
async function onPressDeleteDevice(thing: Thing, remote: RfRemote, clearHistory: ClearHistory): Promise<void> {
  const scenes = findHangingScenes(RfBridgeRemoteUtil.isAboutRemote(remote, thing))
  const desc = [I18n.t('RF_DELETE_NOTE', { name: remote.name }), ...describeHangingScenes(scenes, true)].join('\n\n')
  if (!(await askToDelete({ title: I18n.t('SURE_DELETE'), desc }))) return
  if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
  const removing = removeRemote(thing, remote).catch(() => ({ isGone: false, hasLeftovers: true }))
  await LoadingUtil.during(removing)
  const { isGone, hasLeftovers } = await removing
  if (!isGone || hasLeftovers) toast('OPERATE_FAIL')
  if (isGone) clearHistory(thing, remote)?.catch(() => undefined) // its history can't be opened any more
}

function getAddEntry(navigation: ScreenNavigation, thing: Thing): DetailBarEntry {
  const openAddPage = () => {
    if (!hasRoom(thing, RfBridgeRemoteUtil.getHubsRemoteInfo(thing))) return
    navigation.push('AddControllerScreen', { thing })
  }
  return { source: Plus, text: I18n.t('ADD'), onPress: openAddPage }
}

/** A hint above the list of remotes, with an icon. */
function Tip({ text }: { text: string }) {
  const styles = hubStyles.use()
  return (
    <View accessibilityLiveRegion="polite" style={styles.tip}>
      <QXImage source={Timer} style={styles.tipIcon} />
      <QXText role="note" numberOfLines={3} style={styles.tipText}>
        {text}
      </QXText>
    </View>
  )
}

/** How the pages of the hubs differ. */
interface Variant {
  hasCycles?: boolean
  clearHistory: ClearHistory
}
/** Creates the page of a hub, with the remotes that it has learned. */
const createHubPage = ({ hasCycles, clearHistory }: Variant) =>
  detailScreen(RF_HUBS_PROTOCOL, function HubsDetail({ thing, navigation, protocol }) {
    const styles = hubStyles.use()
    const { topAlertText, onLongPressStudy, stop } = useHold(thing, navigation)
    const [sending, ask] = useAsked<number>()
    const remotes = RfBridgeRemoteUtil.getHubsRemoteInfo(thing)
    const [refresh] = useState(
      () => () =>
        void remotesOf(thing)
          .refresh?.()
          .catch(() => undefined),
    )
    useFresh(refresh) // remotes that another phone adds aren't reported
    const rename = (item: RfRemote) => {
      const onUserInputChange = (next: RfRemote) => changeRemote(thing, item, next)
      navigation.push('ModifyRemoteNameScreen', { item, onUserInputChange })
    }
    const isOwner = isOwners(thing)
    const bar = thing.groupThing
      ? []
      : [
          ...getTimerEntries(navigation, thing),
          ...(hasCycles ? getCycleEntries(navigation, thing) : []),
          ...(isOwner ? [getAddEntry(navigation, thing)] : []),
        ]
    return (
      <DetailPage bar={bar}>
        <View style={styles.list}>
          {remotes.length > 0 && <Tip text={topAlertText} />}
          <QXText role="note" accessibilityRole="header" style={styles.title}>
            {describeHub(thing)}
          </QXText>
          {protocol instanceof DOORBELL_GATEWAY_PROTOCOL && !isArmed(thing) && (
            <QXText role="note" style={styles.title}>
              {I18n.t('RF_ARMED_NOTE')}
            </QXText>
          )}
          <RfRemoteListComponent
            {...{ protocol, remotes }}
            onPressEditName={(remote) => forOwner(thing, () => rename(remote))}
            onPressDelete={(remote) => forOwner(thing, () => onPressDeleteDevice(thing, remote, clearHistory))}
            onPressWatchLog={(item) => navigation.push('AlarmHistoryScreen', { thing, item })}
            onPressRemoteIn={onLongPressStudy}
            onPressRemoteOut={stop}
            sending={sending}
            onPressRemote={(button) => void ask(getChannel(button), onPressRemote(thing, protocol, button))}
          />
          {!remotes.length && (
            <EmptyState
              drawing="noDevices"
              title={I18n.t('REMOTE_EMPTY')}
              {...(isOwner && {
                desc: I18n.t('REMOTE_EMPTY_DESC'),
                buttonText: I18n.t('ADD'),
                onPress: () => navigation.push('AddControllerScreen', { thing }),
              })}
            />
          )}
        </View>
      </DetailPage>
    )
  })

export const RfBridgeDetailScreen = createHubPage({ hasCycles: true, clearHistory: clearAll })
export const DoorbellGatewayScreen = createHubPage({ clearHistory: clearAlarms })

const hubStyles = createStyles((colors) => ({
  list: { flexGrow: 1, gap: HorizontalSize(24), paddingTop: HorizontalSize(20) },
  tip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(16),
    padding: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  tipIcon: { width: HorizontalSize(36), height: HorizontalSize(36), tintColor: colors.highLightTextColor },
  tipText: { flex: 1, color: colors.textColor },
  title: { marginHorizontal: HorizontalSize(28) },
}))
