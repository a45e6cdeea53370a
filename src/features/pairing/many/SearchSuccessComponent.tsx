import { Fragment, type Key, type ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { FoundRow, OwnerHints } from './FoundRow'
import type { FoundDevice } from './PairProgress'
import { Radar } from './Radar'
import { isRefusedByWifi } from './RefusedWifi'

interface Props {
  scanedDevice: readonly FoundDevice[]
  /** Called when the user presses "Done". */
  finishedSearch(): void
  /** The title of the list. */
  topAreaLeftText: string
  topAreaRightComp?: ReactNode
  /** Above the buttons. */
  bottomAreaTopText?: string
  /** Adds this device, or tries it again. */
  onPressItemRightIcon(device: FoundDevice): void
  /** Adds all that is waiting. */
  onPressOneClick?(): void
  /** The search has taken so long that no more devices may come. */
  scanTimeout?: boolean
  /** Devices whose networks the user has to join, one by one. */
  byHand?: readonly FoundDevice[]
  onPressByHand?(device: FoundDevice): void
  /** The device whose turn comes when the others are done. */
  waiting?: FoundDevice
  /** Below the first device that the home Wi-Fi has refused. */
  refusedHint?: ReactNode
  /** Below the list. */
  children?: ReactNode
}

/** What has been found around the phone, and how far each device is. */
export function SearchSuccessComponent(props: Props) {
  const { scanedDevice, finishedSearch, onPressOneClick, topAreaRightComp, byHand = [], waiting } = props
  const styles = listStyles.use()
  const done = I18n.t('FINISH_ADD')
  const devices = [...scanedDevice, ...byHand]
  const refused = devices.find(isRefusedByWifi)
  const isWaiting = ({ deviceSSID }: FoundDevice) => Boolean(deviceSSID) && deviceSSID === waiting?.deviceSSID
  const renderRow = (device: FoundDevice, key: Key | undefined, onPress: Props['onPressItemRightIcon']) => [
    <FoundRow key={key} device={device} waits={isWaiting(device)} onPress={onPress} />,
    device === refused && <Fragment key="refused">{props.refusedHint}</Fragment>,
  ]
  const isAdding = scanedDevice.some(({ status }) => status === 'pending')
  return (
    <Page
      bottom={
        <>
          {!!props.bottomAreaTopText && (
            <QXText role="note" style={styles.note}>
              {props.bottomAreaTopText}
            </QXText>
          )}
          {onPressOneClick && <MainButton name={I18n.t('ADD_ALL_DEVICES')} onPress={onPressOneClick} />}
          {onPressOneClick || isAdding ? (
            <QuietButton name={done} onPress={finishedSearch} />
          ) : (
            <MainButton name={done} onPress={finishedSearch} />
          )}
        </>
      }
    >
      <Radar devices={scanedDevice} isCalling={!props.scanTimeout || isAdding} />
      <View>
        <View style={styles.head}>
          <QXText role="title" accessibilityRole="header" style={styles.title}>
            {props.topAreaLeftText}
          </QXText>
          {topAreaRightComp}
        </View>
        <Group>{scanedDevice.flatMap((device, index) => renderRow(device, index, props.onPressItemRightIcon))}</Group>
      </View>
      {byHand.length > 0 && (
        <Group title={I18n.t('FOUND_BY_HAND')} note={I18n.t('FOUND_BY_HAND_TEXT')}>
          {byHand.flatMap((device) =>
            // the place in the list isn't the key: it changes when a device above no longer needs the user's help
            renderRow(device, device.deviceSSID, (one) => props.onPressByHand?.(one)),
          )}
        </Group>
      )}
      <OwnerHints devices={devices} />
      {props.children}
    </Page>
  )
}

const listStyles = createStyles(() => ({
  head: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    marginHorizontal: HorizontalSize(8),
    marginBottom: VerticalSize(12),
  },
  title: { flex: 1 },
  note: { textAlign: 'center' },
}))
