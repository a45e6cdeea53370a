import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { QXText } from '../../../ui/text/QXText'
import { DEVICE_LIST_IMG } from '../../detail/DEVICE_LIST_IMG'
import type { DetailBarEntry } from '../../detail/DetailBarEntry'
import { DetailPage } from '../../detail/DetailPage'
import { detailScreen, useDetail } from '../../detail/detailScreen'
import { usePageStyles } from '../../detail/pageScheme'
import { isHubBusy, sendCommand } from '../../detail/sendCommand'
import { getCycleEntries, getTimerEntries, type TimerRoutes } from '../../detail/timerEntries'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../templates/FirmWareFunctionConfig'
import { looks } from './pictures'
import { SwitchButton } from './SwitchButton'

declare module '../../templates/template' {
  interface ScreenPropsTemplate {
    /** What every channel shows while all are off. */
    allOffIcon?: Picture
  }
}

export interface MultipleChannelOptions {
  /** Whether all channels can be switched at once. */
  supportsAllOnOff?(thing: Thing): boolean
  getOtherAction?(isOn: boolean, thing: Thing, navigation: ScreenNavigation): DetailBarEntry[]
  /** What stands in place of the channels while a device has none to switch. */
  renderInstead?(thing: Thing): ReactNode
  /** No for a device that runs nothing by itself, or not now. */
  hasBar?(thing: Thing): boolean
  routes?: TimerRoutes
}

const supportsByFirmware = ({ deviceid }: Thing): boolean => FirmWareFunctionConfig.getDeviceSupportAllOnOff(deviceid)

function getAllOnOffEntries(thing: Thing, supports = supportsByFirmware): DetailBarEntry[] {
  if (!supports(thing) || DeviceFunctionCreator.isMutexLOCKON(thing) || thing.hideAllOnOff) return []
  const { protocol, template } = thing
  const turnAll = (on: boolean) => () =>
    void sendCommand(thing, protocol['turnAll'](on, template.device.size), mdnsPath.LAN_CONTROL_SWITCHES)
  return [
    { source: DEVICE_LIST_IMG.Multi_CHANNEL_SOCKET_ALL_ON, text: I18n.t('ALL_ON'), onPress: turnAll(true) },
    { source: DEVICE_LIST_IMG.Multi_CHANNEL_SOCKET_ALL_OFF, text: I18n.t('ALL_OFF'), onPress: turnAll(false) },
  ]
}

/** A device with locked keys offers nothing here, nor does a group; without channels there are only the timers. */
function getBar(
  thing: Thing,
  navigation: ScreenNavigation,
  options: MultipleChannelOptions,
  hasChannels: boolean,
): DetailBarEntry[] {
  const { hasBar = () => true } = options
  if (!hasBar(thing) || thing.groupThing || DeviceFunctionCreator.checkLock(thing)) return []
  const timers = getTimerEntries(navigation, thing, options.routes)
  if (!hasChannels) return timers
  return [
    ...timers,
    ...getCycleEntries(navigation, thing, options.routes),
    ...getAllOnOffEntries(thing, options.supportsAllOnOff),
    ...(options.getOtherAction?.(thing.protocol['isOn'](), thing, navigation) ?? []),
  ]
}

/** Turns over one channel of a device. */
export async function toggleOutlet(thing: Thing, outlet: number): Promise<void> {
  if (!isHubBusy(thing)) await sendCommand(thing, thing.protocol['toggleIndex'](outlet), mdnsPath.LAN_CONTROL_SWITCHES)
}

/** One channel: its switch, and its name below. */
const OutletChannel = observer(function OutletChannel({ outlet, isAllOff }: { outlet: number; isAllOff: boolean }) {
  const styles = usePageStyles(panelStyles)
  const { thing, params } = useDetail()
  const { onIcon, offIcon, allOffIcon } = { ...looks.switch.several, ...params }
  const isSilent = thing.protocol['advertising']
  const isOn = thing.protocol['indexOnSwitches'](outlet + 1)[outlet]
  const name = DeviceHelper.getDeviceChannelName(thing, outlet)
  return (
    <View style={styles.channel}>
      <SwitchButton
        picture={isSilent || isOn ? onIcon : isAllOff ? allOffIcon : offIcon}
        size={Size(200)}
        label={name}
        isOn={isSilent ? undefined : isOn}
        toggleTimeout={params.toggleTimeout}
        onPress={() => void toggleOutlet(thing, outlet)}
      />
      <QXText numberOfLines={2} style={styles.name}>
        {name}
      </QXText>
    </View>
  )
})

/** The page of a device with several channels: a switch for each, two in a line. */
export const multipleChannelDetail = (options: MultipleChannelOptions = {}) =>
  detailScreen(function MultipleChannelDetail({ thing, navigation }) {
    const styles = panelStyles.use()
    const { protocol, template } = thing
    const { size } = template.device
    const isAllOff = protocol['isAllOff'](protocol['indexOnSwitches'](size), size)
    const instead = options.renderInstead?.(thing)
    const bar = getBar(thing, navigation, options, !instead)
    if (instead) return <DetailPage bar={bar}>{instead}</DetailPage>
    return (
      <DetailPage isOn={!isAllOff || Boolean(protocol['advertising'])} bar={bar}>
        <ScrollView contentContainerStyle={styles.body}>
          <View style={styles.channels}>
            {Array.from({ length: size }, (_, outlet) => (
              <OutletChannel key={outlet} outlet={outlet} isAllOff={isAllOff} />
            ))}
          </View>
        </ScrollView>
      </DetailPage>
    )
  })

const panelStyles = createStyles((colors) => ({
  body: { flexGrow: 1, justifyContent: 'center' },
  channels: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-around',
    rowGap: VerticalSize(60),
    marginHorizontal: HorizontalSize(110),
    marginVertical: VerticalSize(30),
  },
  channel: { alignItems: 'center', gap: VerticalSize(20), width: Size(200) },
  name: { color: colors.descColor, fontSize: Size(24), textAlign: 'center' },
}))
