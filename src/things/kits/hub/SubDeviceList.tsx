import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { AddButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'
import { useDetail } from '../../detail/detailContext'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import { addSubDevice, findListed, mayAddSubDevice } from './subDevices'

type IsListed = (device: Thing) => boolean

/** Counts the devices of a hub in words: "3 devices", and as a note "2 online". `isUsed`: at least one is online. */
export function describeSubDevices(
  hub: Thing,
  isListed: IsListed = () => true,
): { word: string; note?: string; isUsed: boolean } {
  const things = findListed(hub).filter(isListed)
  if (!things.length)
    return { word: I18n.t(ThingsStore.isShownWhole ? 'NO_SUB_DEVICES' : 'HOME_PARTLY_LOADED'), isUsed: false }
  const online = things.filter((thing) => DeviceHelper.isOnline(thing)).length
  return {
    word: I18n.t('ADDED_DEVICES', { count: things.length }),
    note: online ? I18n.t('ONLINE_DEVICES', { count: online }) : I18n.t('NONE_ONLINE'),
    isUsed: online > 0,
  }
}

interface Props {
  /** Explains how to add the first device, while there is none. */
  desc?: string
  /** The hub has its own way to add devices. */
  hasOwnSearch?: boolean
  /** Shows the number above the list, if the page doesn't say it elsewhere. */
  isCounted?: boolean
  /** Only these devices, if others are shown on another page. */
  isListed?: IsListed
}

const DeviceCount = observer(function DeviceCount({ hub, isListed }: { hub: Thing; isListed?: IsListed }) {
  const styles = listStyles.use()
  const { word, note } = describeSubDevices(hub, isListed)
  return (
    <View style={styles.head}>
      <QXText role="heading">{word}</QXText>
      {!!note && <QXText role="note">{note}</QXText>}
    </View>
  )
})

/** Lists the devices of a hub on its page, with a button to add more. */
export const SubDeviceList = observer(function SubDeviceList(props: Props) {
  const { desc, hasOwnSearch, isCounted, isListed = () => true } = props
  const { thing, navigation } = useDetail()
  const styles = listStyles.use()
  const things = findListed(thing).filter(isListed)
  const mayAdd = !hasOwnSearch && mayAddSubDevice(thing)
  const add = () => addSubDevice(thing, navigation)
  return (
    <View style={styles.list}>
      {isCounted && <DeviceCount hub={thing} isListed={isListed} />}
      {!things.length && !!desc && (
        <QXText role="note" style={styles.desc}>
          {desc}
        </QXText>
      )}
      {things.map((device) => {
        const { standaloneRowListItemComponent: inHub, listItemTemplate } = device.template
        return (
          <Fragment key={device.deviceid}>
            {(inHub ?? listItemTemplate).standaloneRowListItemComponent(device, navigation)}
          </Fragment>
        )
      })}
      {mayAdd && <AddButton onPress={add} />}
    </View>
  )
})

const listStyles = createStyles(() => ({
  list: { gap: HorizontalSize(20) },
  desc: { textAlign: 'center' },
  head: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    marginTop: HorizontalSize(12),
  },
}))
