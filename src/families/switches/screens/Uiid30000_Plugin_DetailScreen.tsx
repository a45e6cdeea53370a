/*
 * Shows a Matter plug as a picture with a tile for each socket, plus buttons for all sockets when
 * there is more than one. State is read from the protocol during render, and the page keeps no
 * copy of it. A press on a tile goes through toggleOutlet, while the buttons for all sockets send
 * one command built by the protocol.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView, View } from 'react-native'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { sendCommand } from '../../../things/detail/sendCommand'
import { toggleOutlet } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { getDeviceIcon } from '../../../things/templates/pictures'
import { QXText } from '../../../ui/text/QXText'
import { Toggle } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { MATTER_PLUGIN_PROTOCOL } from '../matter/MATTER_PLUGIN_PROTOCOL'
import { getAllOnOrOff, getBackgroundImage } from '../matter/Uiid30000Helper'

/**
 * Given as timeOutInterval to both the buttons for all sockets and the single tiles, so the two
 * kinds of press share one setting.
 */
const pressGuard = 500

/** Switches all sockets with one press. */
function AllOnOrOff({ thing }: { thing: Thing }) {
  const styles = pageStyles.use()
  const { protocol, template } = thing
  // The argument is the isAllOpen of the pressed button. The number of sockets comes from the
  // template's size, not from the tiles on the page, and one command covers them all.
  const turnAll = (on: boolean) =>
    void sendCommand(thing, protocol['turnAll'](on, template.device.size), mdnsPath.LAN_CONTROL_SWITCHES)
  return (
    <View style={styles.line}>
      {getAllOnOrOff().map(({ isAllOpen, text, openIcon: Icon, flatListItemWrapStyle, textStyle }) => (
        <QXTouchableOpacity
          key={text}
          accessibilityLabel={text}
          timeOutInterval={pressGuard}
          style={[styles.all, flatListItemWrapStyle]}
          onPress={() => turnAll(isAllOpen)}
        >
          <Icon size={HorizontalSize(36)} color={textStyle.color} />
          <QXText style={textStyle}>{text}</QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

/**
 * An observer of its own, so a tile can redraw from the protocol values it reads itself.
 */
const Channel = observer(function Channel({ thing, outlet, name }: { thing: Thing; outlet: number; name: string }) {
  const styles = pageStyles.use()
  // Outlets count from 0, while the argument is one higher: for outlet 1 the call passes 2 and
  // reads the entry at index 1.
  const isOn = thing.protocol['indexOnSwitches'](outlet + 1)[outlet]
  return (
    <QXTouchableOpacity
      accessibilityRole="switch"
      accessibilityLabel={name}
      aria-checked={isOn}
      timeOutInterval={pressGuard}
      style={styles.channel}
      onPress={() => void toggleOutlet(thing, outlet)}
    >
      <View style={styles.texts}>
        <QXText numberOfLines={2}>{name}</QXText>
        <QXText style={styles.state}>{I18n.t(isOn ? 'ON' : 'OFF')}</QXText>
      </View>
      <Toggle size={HorizontalSize(48)} on={isOn} />
    </QXTouchableOpacity>
  )
})

/** A Matter plug: its picture, and below it each of its sockets. */
export default detailScreen(function PlugDetail({ thing }) {
  const styles = pageStyles.use()
  // The cast is unchecked, so this page must be used only for things with the Matter plug
  // protocol.
  const protocol = thing.protocol as unknown as MATTER_PLUGIN_PROTOCOL
  // The result is a component, held under a capitalised name because JSX would take a lowercase
  // one for a built-in element.
  const Picture = getDeviceIcon(thing.tags.deviceIconType, getBackgroundImage(thing))
  // Decides two things: a single socket gets no buttons for all, and its tile carries the name of
  // the thing instead of a channel name.
  const isSingle = protocol.judgeIsSingleDevcie()
  return (
    <DetailPage>
      <ScrollView contentContainerStyle={styles.body}>
        <View style={styles.picture}>
          <Picture size={HorizontalSize(360)} on={protocol.isOn()} />
        </View>
        {!isSingle && <AllOnOrOff thing={thing} />}
        <View style={styles.line}>
          {protocol.switches.map(({ outlet }) => (
            <Channel
              key={outlet}
              thing={thing}
              outlet={outlet}
              name={isSingle ? thing.name : DeviceHelper.getDeviceChannelName(thing, outlet)}
            />
          ))}
        </View>
      </ScrollView>
    </DetailPage>
  )
})

/**
 * For the all buttons, the radius of 46 is half the minimum height of 92, which rounds their ends
 * fully at that height. For the tiles, two bases of 40 percent leave too little room for a third,
 * so it wraps and grows to fill its line.
 */
const pageStyles = createStyles((colors) => ({
  body: { gap: HorizontalSize(28), padding: HorizontalSize(40), paddingTop: 0 },
  picture: { alignItems: 'center', paddingVertical: HorizontalSize(60) },
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  all: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
    minHeight: HorizontalSize(92),
    borderRadius: HorizontalSize(46),
  },
  /** Two in a line; a single one takes it all. */
  channel: {
    flexGrow: 1,
    flexBasis: '40%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(16),
    minHeight: HorizontalSize(150),
    padding: HorizontalSize(28),
    borderRadius: HorizontalSize(36),
    backgroundColor: colors.itemBackgroundColor,
  },
  texts: { flex: 1, gap: HorizontalSize(6) },
  state: { color: colors.descColor, fontSize: Size(26) },
}))
