/*
 * Offers linking a camera from a device's header, along with a tip that points this out once. The
 * button reads the link from bindCameraStore: an unlinked device leads to the camera list or, in a
 * home without cameras, to a guide, while a linked one leads to a question before unlinking.
 * Button and tip share the store's stored flags, so pressing the button also ends the tip.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QXHeaderStyles } from '../../../ui/headers/QXHeaderStyles'
import { Cctv } from '../../../ui/icons'
import { QXTip } from '../../../ui/small/QXTip'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { bindCameraStore } from './bindCameraStore'
import { CameraThingUtils } from './CameraThingUtils'

/**
 * Wrapped in a function without parameters, so that it can also serve as the condition that
 * awaitThings waits for.
 */
const hasCamera = (): boolean => CameraThingUtils.hasCamera()

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}
const Button = observer(function BindCameraButton({ thing, navigation }: Props) {
  const header = QXHeaderStyles.use()
  const styles = entryStyles.use()
  const isBound = bindCameraStore.hasBindCamera(thing)
  const chooseCamera = async () => {
    // One camera is enough to go on, even if the list of things isn't complete. Otherwise the list
    // has to be awaited, or a home whose cameras haven't loaded yet would get the guide for homes
    // without one. If the wait yields nothing, the user stays on this page.
    const isKnown = hasCamera() || ThingsStore.isKnownWhole
    if (!isKnown && !(await LoadingUtil.during(ThingsStore.awaitThings(hasCamera)))) return
    // Asked again, because the wait may have brought a camera.
    if (hasCamera()) navigation.push('ChooseBindCameraScreen', { thing })
    else navigation.push('BindCameraGuidScreen')
  }
  const bindOrUnbind = () => {
    // Both run before the branch, so a press that leads to unlinking also counts as having seen
    // the tip and the dot.
    bindCameraStore.sawHint()
    bindCameraStore.pressedEntry()
    if (isBound)
      DialogUtil.createWarnDialog({
        title: I18n.t('SURE_UN_BIND_CAMERA'),
        // the button that unbinds isn't the prominent one, so that it isn't pressed by mistake
        operations: [
          { text: I18n.t('BIND_CAMERA_STOP'), onPress: () => void bindCameraStore.unBindCamera(thing) },
          { text: I18n.t('BIND_CAMERA_KEEP'), isMain: true },
        ],
      })
    else void chooseCamera()
  }
  const color = (isBound ? styles.bound.color : header.headerTitleStyle.color) as string
  // The red dot needs three things: no linked camera, a camera in the home that could be linked,
  // and a button that hasn't been pressed before.
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t(isBound ? 'UN_BIND_CAMERA' : 'BIND_CAMERA')}
      style={styles.button}
      onPress={bindOrUnbind}
    >
      <Cctv size={header.rightComponentImageStyle.width} color={color} />
      {!isBound && hasCamera() && !bindCameraStore.hasShowBindCameraRedDot && (
        <View testID="red-dot" style={styles.dot} />
      )}
    </QXTouchableOpacity>
  )
})

/**
 * The template must allow a camera, and groups are left out.
 */
const canBind = ({ template, groupThing }: Thing): boolean =>
  template.detailTemplate.screenProps.isCameraBindAble && !groupThing

/** The header's button to link a camera to a device. */
export const BindCameraEntry = ({ thing, navigation }: Props) =>
  canBind(thing) ? <Button {...{ thing, navigation }} /> : null

/** A tip that explains `BindCameraEntry`. Appears once, on the first page that has this button. */
export const BindCameraHint = observer(function BindCameraHint({ thing, navigation }: Props) {
  const styles = entryStyles.use()
  // Decided once, when the page mounts. The store's flag is true until it has been read from
  // storage, so a page that opens earlier shows no tip.
  const [isDue] = useState(
    () =>
      canBind(thing) && hasCamera() && !bindCameraStore.hasShowBindCameraMasking && !bindCameraStore.findCamera(thing),
  )
  const closeHint = () => bindCameraStore.sawHint()
  useEffect(() => {
    if (!isDue) return undefined
    const stop = navigation.addListener('blur', closeHint)
    // Leaving the page counts as having seen the tip, whether by blur or by unmounting. The
    // cleanup does both: it removes the listener and marks the tip as seen.
    return () => {
      stop()
      closeHint()
    }
  }, [isDue, navigation])
  // The flag is observable, so the tip vanishes as soon as it is closed, although isDue stays
  // true.
  if (!isDue || bindCameraStore.hasShowBindCameraMasking) return null
  return (
    <QXTip
      tipType="tipNotice"
      labelName={I18n.t('BIND_CAMERA_HINT')}
      rightOnPress={closeHint}
      wrapStyle={styles.hint}
    />
  )
})

const entryStyles = createStyles((colors) => ({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  bound: { color: colors.highLightTextColor },
  dot: {
    position: 'absolute',
    top: 8,
    end: 6,
    width: 8,
    height: 8,
    borderRadius: radius.round,
    backgroundColor: colors.errorTextColor,
  },
  hint: { marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(12) },
}))
