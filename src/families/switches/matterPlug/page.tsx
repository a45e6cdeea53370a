import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { PartGrid } from '../../../things/cards/PartGrid'
import { readOn } from '../../../things/cards/state'
import { isBusy } from '../../../things/command/onItsWay'
import { toggleThing, turnAll } from '../../../things/command/toggleThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { PartTile } from '../../../things/detail/PartTile'
import { looks } from '../../../things/kits/switchDetail/pictures'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { getDeviceIcon } from '../../../things/templates/pictures'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { MATTER_PLUGIN_PROTOCOL } from './protocol'
import { getAllOnOrOff, getBackgroundImage } from './Uiid30000Helper'

const pressGuard = 500

/** Switches all sockets with one press. */
function AllOnOrOff({ thing }: { thing: Thing }) {
  const styles = pageStyles.use()
  return (
    <View style={styles.line}>
      {getAllOnOrOff().map(({ isAllOpen, text, openIcon: Icon, flatListItemWrapStyle, textStyle }) => (
        <QXTouchableOpacity
          key={text}
          accessibilityLabel={text}
          timeOutInterval={pressGuard}
          style={[styles.all, flatListItemWrapStyle]}
          onPress={() => void turnAll(thing, isAllOpen)}
        >
          <Icon size={HorizontalSize(36)} color={textStyle.color} />
          <QXText role="note" style={styles.text}>
            {text}
          </QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

const Socket = ({ isOn }: { isOn?: boolean }) => {
  const { onIcon, offIcon } = looks.socket.several
  const Drawn = isOn ? onIcon : offIcon
  return <Drawn size={HorizontalSize(96)} />
}

/** A Matter plug: its picture with each socket as it is, and below it a switch for each. */
export default detailScreen(MATTER_PLUGIN_PROTOCOL, function PlugDetail({ thing, protocol }) {
  const Picture = getDeviceIcon(thing.tags.deviceIconType, getBackgroundImage(thing))
  const isSingle = protocol.judgeIsSingleDevcie()
  const isOn = protocol.isOn()
  const { switches } = protocol
  return (
    <DetailPage
      isOn={isOn}
      hero={<Picture size={HorizontalSize(340)} on={isOn} channels={protocol.indexOnSwitches(switches.length)} />}
      word={I18n.t(isOn ? 'ON' : 'OFF')}
      busy={isBusy(thing)}
      label={thing.name}
      onPress={() => void (isSingle ? toggleThing(thing, 0) : turnAll(thing, !isOn))}
    >
      {!isSingle && (
        <>
          {!thing.hideAllOnOff && <AllOnOrOff thing={thing} />}
          <PartGrid>
            {switches.map(({ outlet }) => (
              <PartTile
                key={outlet}
                name={DeviceHelper.getDeviceChannelName(thing, outlet)}
                picture={<Socket isOn={readOn(thing, outlet)} />}
                isOn={readOn(thing, outlet)}
                busy={isBusy(thing, outlet)}
                onPress={() => void toggleThing(thing, outlet)}
              />
            ))}
          </PartGrid>
        </>
      )}
    </DetailPage>
  )
})

const pageStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', gap: HorizontalSize(12) },
  all: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
    minHeight: 44,
    borderRadius: radius.field,
  },
  text: { color: colors.textColor },
}))
