import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { ToggleRowListItemComponent } from '../../../things/cards/rows'
import { deviceType, type DeviceType } from '../../../things/kits/deviceType'
import { inHub, type Item, listItems } from '../../../things/kits/lists'
import { reuse } from '../../../things/templates/creators'
import { FanLightPicture } from '../../../things/templates/pictures/lights'
import type { ListItemTemplate, SettingTemplate, TemplateRow } from '../../../things/templates/template'

/** The fan's row, without a switch: in device lists, or on the page of its hub (`isDetailPage`). */
const row =
  (isDetailPage: boolean): Item =>
  (thing, navigation) => <ToggleRowListItemComponent {...{ thing, navigation, isDetailPage }} />
const channelRow: Item = (thing, navigation) => <MultipleChannelRowListComponent {...{ thing, navigation }} />

interface RadioFan extends Pick<DeviceType, 'uiid' | 'name' | 'page' | 'features' | 'more'> {
  protocol: Parameters<typeof reuse>[0]
  settings?: Partial<SettingTemplate>
  /** The keys that the fan has in device lists. */
  keys?: Pick<Required<ListItemTemplate>, 'getSwitchName'> & { size: number }
}

/** Describes a fan with a lamp that receives radio messages, from phones or a gateway, and never reports its state. */
export const radioFanType = ({ protocol, settings, keys, features = [], more, ...type }: RadioFan): TemplateRow =>
  deviceType({
    ...type,
    protocol: { creator: reuse(protocol) },
    icon: FanLightPicture,
    list: {
      ...listItems(
        (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={false} />,
        keys ? channelRow : row(false),
      ),
      ...(keys && { getSwitchName: keys.getSwitchName, getDefaultChannelName: keys.getSwitchName }),
    },
    device: { size: keys?.size ?? 1, wave: ['bleRemote'], foreverHighlight: true },
    pageProps: { hiddenDeviceMask: true },
    settings: { hiddenOTAComp: true, ...settings },
    features: ['SMART_GATEWAY_APP_BIND', 'REMOTE_SUPPORT', ...features],
    more: { advertiseSupport: true, supportServerParams: true, ...inHub(row(true)), ...more },
    printName: `uiid_${type.uiid}_template`,
  })
