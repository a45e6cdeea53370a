import { useCallback, useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { QrCodeView } from '../../../native/views'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ChevronLeft, ChevronRight } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ScanTypeRegistry } from './scanTypes'

const tag = 'ScanQrCodeScreen '
/** A code that wasn't seen for so long is a new one, in milliseconds. */
const outOfSight = 1500

/** The first kind that knows the text deals with it; meanwhile nothing else is read. */
function useReader(navigation: ScreenNavigation) {
  const isAtWork = useRef(false)
  const last = useRef({ text: '', time: 0 })
  const read = useCallback(
    async (text: string) => {
      if (isAtWork.current || !text.trim()) return
      isAtWork.current = true
      try {
        const type = ScanTypeRegistry.getScanTypeArray().find(({ match }) => match(text))
        if (type) await type.processor(text, navigation)
        else ToastUtil.showToast(I18n.t('QR_CODE_INVALID'))
      } catch (error) {
        LogUtil.warn(tag, (error as Error)?.message)
        ToastUtil.showToast(I18n.t('QR_CODE_INVALID'))
      } finally {
        isAtWork.current = false
      }
    },
    [navigation],
  )
  const see = useCallback(
    ({ text }: { text: string }) => {
      const time = Date.now()
      const isStill = text === last.current.text && time - last.current.time < outOfSight
      last.current = { text, time }
      if (!isStill) void read(text)
    },
    [read],
  )
  return { read, see }
}

/** The camera is off while another page is in front. */
function useIsInFront(navigation: ScreenNavigation): boolean {
  const [isInFront, setInFront] = useState(() => navigation.isFocused())
  useEffect(() => {
    const stops = [
      navigation.addListener('focus', () => setInFront(true)),
      navigation.addListener('blur', () => setInFront(false)),
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation])
  return isInFront
}

function askForText(read: (text: string) => unknown): void {
  let typed = ''
  DialogUtil.createInputDialog({
    title: I18n.t('SCAN_TYPE_TITLE'),
    confirmText: I18n.t('CONFIRM'),
    keyboardType: 'default',
    onChange: (text) => void (typed = text),
    confirmCallBack: () => void read(typed.trim()),
  })
}

/** Reads the code of a device, or of whatever else the app knows codes for. */
export default function ScanQrCodeScreen({ navigation }: ScreenProps<'ScanQrCodeScreen'>) {
  const styles = scanStyles.use()
  const { top, bottom } = useSafeAreaInsets()
  const { read, see } = useReader(navigation)
  const isInFront = useIsInFront(navigation)
  useEffect(() => {
    const onPressHeaderBack = () => navigation.goBack()
    navigation.setParams({ onPressHeaderBack })
    navigation.setOptions({ headerShown: false })
    return PairUtils.newRegisterBackHandlerEvent(navigation, onPressHeaderBack)
  }, [navigation])
  const white = styles.white.color
  return (
    <View style={styles.page}>
      {isInFront && <QrCodeView onCode={see} style={styles.camera} />}
      <View style={[styles.header, { paddingTop: top }]}>
        <QXTouchableOpacity accessibilityLabel={I18n.t('BACK')} onPress={() => navigation.goBack()} style={styles.back}>
          <QXImage source={ChevronLeft} needRTL style={[styles.arrow, { tintColor: white }]} />
        </QXTouchableOpacity>
        <QXText role="title" accessibilityRole="header" style={styles.white}>
          {I18n.t('ADD_DEVICE')}
        </QXText>
        <View style={styles.back} />
      </View>
      <View style={styles.middle} pointerEvents="none">
        <View style={styles.frame}>
          {corners.map((corner, index) => (
            <View key={index} style={[styles.corner, corner]} />
          ))}
        </View>
        <QXText role="body" style={[styles.white, styles.hint]}>
          {I18n.t('SCAN_HINT')}
        </QXText>
      </View>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('SCAN_TYPE_IT')}
        onPress={() => askForText(read)}
        style={[styles.manual, { marginBottom: bottom + VerticalSize(60) }]}
      >
        <QXText role="heading" style={styles.white}>
          {I18n.t('SCAN_TYPE_IT')}
        </QXText>
        <QXImage source={ChevronRight} needRTL style={[styles.small, { tintColor: white }]} />
      </QXTouchableOpacity>
    </View>
  )
}

const edge = 3
const corners = [
  { top: 0, left: 0, borderTopWidth: edge, borderLeftWidth: edge, borderTopLeftRadius: 24 },
  { top: 0, right: 0, borderTopWidth: edge, borderRightWidth: edge, borderTopRightRadius: 24 },
  { bottom: 0, left: 0, borderBottomWidth: edge, borderLeftWidth: edge, borderBottomLeftRadius: 24 },
  { bottom: 0, right: 0, borderBottomWidth: edge, borderRightWidth: edge, borderBottomRightRadius: 24 },
] as const

/** Over the camera's picture everything is white, in both schemes. */
const scanStyles = createStyles(() => ({
  page: { flex: 1, backgroundColor: '#000000' },
  camera: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  back: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center' },
  arrow: { width: 28, height: 28 },
  white: { color: '#FFFFFF' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: VerticalSize(48) },
  frame: { width: Size(480), height: Size(480) },
  corner: { position: 'absolute', width: Size(90), height: Size(90), borderColor: '#FFFFFF' },
  hint: { textAlign: 'center', paddingHorizontal: HorizontalSize(80) },
  manual: {
    alignSelf: 'center',
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(10),
    paddingHorizontal: HorizontalSize(40),
    borderRadius: radius.round,
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
  small: { width: 20, height: 20 },
}))
