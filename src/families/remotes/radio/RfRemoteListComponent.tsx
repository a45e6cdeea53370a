import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import { writeMoment } from '../../../core/util/words'
import type { RfRemote } from '../../../things/model/DeviceTags'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import {
  BellRing,
  ChevronsLeftRight,
  ChevronsRightLeft,
  History,
  Pause,
  Pencil,
  Siren,
  Trash2,
} from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type Drawing, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { RF_HUBS_PROTOCOL } from './protocol'
import { RadioKey } from './RadioKey'
import { alarm, type Button, curtain, doorbell, getChannel, getLabel, identify } from './records'
import { holdTimes } from './useHold'

interface Callbacks {
  onPressEditName(remote: RfRemote): void
  onPressDelete(remote: RfRemote): void
  onPressWatchLog(remote: RfRemote): void
  /** A finger touches a key: if it stays there, the hub learns a code for the key. */
  onPressRemoteIn(button: Button, remoteType: string, isLearned: boolean): void
  onPressRemoteOut(): void
  /** A short press, which sends the code of the key. */
  onPressRemote(button: Button): void
}
interface RowProps extends Callbacks {
  protocol: RF_HUBS_PROTOCOL
  renderItem: RfRemote
  /** The channel whose code is being sent. */
  sending?: number
}

function IconButton({ name, icon, onPress }: { name: string; icon: Drawing; onPress(): void }) {
  const styles = listStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={name} onPress={onPress} style={styles.iconButton}>
      <QXImage source={icon} style={styles.icon} />
    </QXTouchableOpacity>
  )
}

/** The props that all kinds of keys have in common. */
function getKeyProps({ protocol, renderItem: remote, ...calls }: RowProps, button: Button) {
  const isLearned = RfBridgeRemoteUtil.isRfBridgeRemoteButtonStudy(button, protocol.rfList)
  return {
    isLearned,
    busy: calls.sending === getChannel(button),
    label: getLabel(button),
    holdTime: isLearned ? holdTimes.learned : holdTimes.new,
    onPressIn: () => calls.onPressRemoteIn(button, remote.remote_type, isLearned),
    onPressOut: calls.onPressRemoteOut,
  }
}

/** Creates the item for a doorbell or an alarm: it shows when the remote was used last, and opens its history. */
const createReporterItem = (image: Drawing, title: TextKey) =>
  observer(function ReporterItem(props: RowProps) {
    const styles = listStyles.use()
    const { protocol, renderItem: remote } = props
    const [button] = remote.buttonName
    if (!button) return null
    const time = protocol.getLastPress(getChannel(button))
    return (
      <View style={styles.reporter}>
        <View>
          <RadioKey
            {...getKeyProps(props, button)}
            image={image}
            isBare
            onPress={() => toast('LONG_PRESS_TO_STUDY')} // it has nothing to send
          />
        </View>
        <View style={styles.texts}>
          <QXText role="value">{I18n.t(title)}</QXText>
          <QXText role="heading" digits>
            {time ? writeMoment(time) : I18n.t('RF_NEVER')}
          </QXText>
        </View>
        <IconButton
          name={`${remote.name}, ${I18n.t('PUSH_RECORD')}`}
          icon={History}
          onPress={() => props.onPressWatchLog(remote)}
        />
      </View>
    )
  })
const DoorbellItemComponent = createReporterItem(BellRing, 'RF_BRIDGE_DOORBEEL_TEXT')
const AlarmItemComponent = createReporterItem(Siren, 'RF_BRIDGE_RECENTLY_ALARM')

/** How many keys fit in a row. Other clients may have stored remotes with more keys. */
const keysPerRow = 4
/** Creates the item for a remote with several keys. Those without a picture have a number. */
const createKeysItem = (images?: readonly Drawing[]) =>
  observer(function KeysItem(props: RowProps) {
    const styles = listStyles.use()
    const { buttonName } = props.renderItem
    const rows = Array.from({ length: Math.ceil(buttonName.length / keysPerRow) }, (_, index) =>
      buttonName.slice(index * keysPerRow, (index + 1) * keysPerRow),
    )
    return (
      <View style={styles.rows}>
        {rows.map((row, index) => (
          <LtrView key={index} style={styles.keys}>
            {row.map((button) => {
              const place = buttonName.indexOf(button)
              return (
                <RadioKey
                  key={getChannel(button)}
                  {...getKeyProps(props, button)}
                  image={images?.[place]}
                  text={images?.[place] ? undefined : String(place + 1)}
                  onPress={() => props.onPressRemote(button)}
                />
              )
            })}
          </LtrView>
        ))}
      </View>
    )
  })
const KeysItemComponent = createKeysItem()
const CurtainItemComponent = createKeysItem([ChevronsLeftRight, Pause, ChevronsRightLeft])

/** The items of special kinds of remotes. */
const itemComponents: Readonly<Record<string, ComponentType<RowProps>>> = {
  [doorbell]: DoorbellItemComponent,
  [alarm]: AlarmItemComponent,
  [curtain]: CurtainItemComponent,
}

function RemoteHeader({ remote, children }: { remote: RfRemote; children: ReactNode }) {
  const styles = listStyles.use()
  return (
    <View style={styles.head}>
      <QXText role="heading" numberOfLines={2} style={styles.name}>
        {remote.name}
      </QXText>
      {children}
    </View>
  )
}

/** All remotes of a hub with their keys. */
export const RfRemoteListComponent = observer(function RfRemoteListComponent(
  props: Omit<RowProps, 'renderItem'> & { remotes: readonly RfRemote[] },
) {
  const styles = listStyles.use()
  const { remotes, ...row } = props
  return remotes.map((remote) => {
    const Item = lookUp(itemComponents, remote.remote_type) ?? KeysItemComponent
    return (
      <View key={identify(remote)} style={styles.card}>
        <RemoteHeader remote={remote}>
          <IconButton
            name={`${remote.name}, ${I18n.t('CHANGE_NAME')}`}
            icon={Pencil}
            onPress={() => row.onPressEditName(remote)}
          />
          <IconButton
            name={`${remote.name}, ${I18n.t('DELETE')}`}
            icon={Trash2}
            onPress={() => row.onPressDelete(remote)}
          />
        </RemoteHeader>
        <Item {...row} renderItem={remote} />
      </View>
    )
  })
})

const listStyles = createStyles((colors) => ({
  card: {
    gap: HorizontalSize(20),
    paddingVertical: HorizontalSize(24),
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1 },
  iconButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { width: HorizontalSize(40), height: HorizontalSize(40), tintColor: colors.descColor },
  reporter: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24) },
  texts: { flex: 1, gap: HorizontalSize(4) },
  rows: { gap: HorizontalSize(20) },
  keys: { flexDirection: 'row', gap: HorizontalSize(12) },
}))
