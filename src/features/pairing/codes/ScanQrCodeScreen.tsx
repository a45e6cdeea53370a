/*
 * Shows the camera's picture over the whole page, with a header, a frame and a button for typing
 * the code laid over it. Codes from the camera and typed ones both go to the same `CodeReader`,
 * which handles one at a time and does the navigation. The screen itself keeps no result: it only
 * decides when the camera is on and how the layout fits the height.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { useIsLow } from '../../../core/look/useIsLow'
import type { ScreenProps } from '../../../core/module'
import { useFocused } from '../../../core/navigation/useFocused'
import { I18n } from '../../../core/texts/I18n'
import { QrCodeView } from '../../../native/views'
import { StatusBarScheme } from '../../../ui/headers/statusBar'
import { ChevronLeft, ChevronRight } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { CodeReader } from './CodeReader'

/** Scans the code of a device, or any other code that the app knows. */
export default function ScanQrCodeScreen({ navigation }: ScreenProps<'ScanQrCodeScreen'>) {
  const styles = scanStyles.use()
  // The page fills the whole screen, so it keeps clear of the system bars itself: `top` pads the
  // header and `bottom` is added to the margin below the button.
  const { top, bottom } = useSafeAreaInsets()
  // Made once and kept for the life of the screen, because the reader remembers the last code and
  // whether it is busy. A new one at each render would forget both and read the same code again
  // and again.
  const [reader] = useState(() => new CodeReader(navigation))
  // On a low screen the frame shrinks from 480 to 300, the gap to the hint from 48 to 16 and the
  // margin below the button from 60 to 24, so that everything fits.
  const isLow = useIsLow()
  // The reader outlives the camera view and still knows the last code when the user returns. If
  // that code was last seen 4 seconds ago, it is past the reader's 1500 ms and is read again;
  // while it stays in view, each sighting renews the time and it isn't.
  const isInFront = useFocused(navigation) // the camera is off behind another page
  // What the registration returns is passed to React as the effect's cleanup, so it runs when the
  // screen goes away or `navigation` changes. Dropping the `return` would skip that.
  useEffect(() => {
    // The page draws a header of its own over the camera, and the navigator's would come on top of
    // it.
    navigation.setOptions({ headerShown: false })
    return PairUtils.newRegisterBackHandlerEvent(navigation, () => navigation.goBack())
  }, [navigation])
  // Icons take their colour from `tintColor`, not from a text style, so the value is read out of
  // the style to keep them the same as the words.
  const white = styles.white.color
  // The order matters: the camera is positioned absolutely and comes before the controls, so they
  // are painted over it. The middle part lets touches through, as it is only for show. The empty
  // view at the end of the header is as wide as the back button, which keeps the title in the
  // centre.
  return (
    <View style={styles.page}>
      <SchemeContext value="dark">
        <StatusBarScheme color={styles.page.backgroundColor as string} />
      </SchemeContext>
      {isInFront && <QrCodeView onCode={reader.onCode} style={styles.camera} />}
      <View style={[styles.header, { paddingTop: top }]}>
        <QXTouchableOpacity accessibilityLabel={I18n.t('BACK')} onPress={() => navigation.goBack()} style={styles.back}>
          <QXImage source={ChevronLeft} needRTL style={[styles.arrow, { tintColor: white }]} />
        </QXTouchableOpacity>
        <QXText role="title" accessibilityRole="header" style={styles.white}>
          {I18n.t('ADD_DEVICE')}
        </QXText>
        <View style={styles.back} />
      </View>
      <View style={[styles.middle, isLow && styles.close]} pointerEvents="none">
        <View style={[styles.frame, isLow && styles.low]}>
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
        onPress={reader.askForCode}
        style={[styles.manual, { marginBottom: bottom + VerticalSize(isLow ? 24 : 60) }]}
      >
        <QXText role="heading" style={[styles.white, styles.word]}>
          {I18n.t('SCAN_TYPE_IT')}
        </QXText>
        <QXImage source={ChevronRight} needRTL style={[styles.small, { tintColor: white }]} />
      </QXTouchableOpacity>
    </View>
  )
}

/**
 * Not scaled with the screen, unlike the frame, so the lines keep their thickness on a low screen
 * too.
 */
const edge = 3
/**
 * Each corner is a small square with only its two outer borders drawn. At 90 a side they leave 480
 * - 180 = 300 open between them, or 120 in the low frame of 300. The list never changes, so its
 * index will do as the key.
 */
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
  close: { gap: VerticalSize(16) },
  low: { width: Size(300), height: Size(300) },
  corner: { position: 'absolute', width: Size(90), height: Size(90), borderColor: '#FFFFFF' },
  hint: { textAlign: 'center', paddingHorizontal: HorizontalSize(80) },
  manual: {
    alignSelf: 'center',
    maxWidth: '90%',
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(10),
    paddingHorizontal: HorizontalSize(40),
    borderRadius: radius.round,
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
  word: { flexShrink: 1 },
  small: { width: 20, height: 20 },
}))
