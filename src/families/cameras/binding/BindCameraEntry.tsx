import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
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
import { type Layer, layers, openLayer } from '../../../ui/overlays/layers'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { bindCameraStore } from './bindCameraStore'
import { CameraThingUtils } from './CameraThingUtils'

const hasCamera = (): boolean => CameraThingUtils.hasCamera()

/** Long enough to read it. */
const hintTime = 6000

/** Says once what the camera in the header is for. It is in nobody's way: touches go to what lies below. */
function BindCameraMaskingModal({ top }: { top: number }) {
  const styles = entryStyles.use()
  return (
    <View style={styles.layer}>
      <View style={[styles.hint, { top }]}>
        <QXText role="value" style={styles.words}>
          {I18n.t('BIND_CAMERA_HINT')}
        </QXText>
      </View>
    </View>
  )
}

/** A question has the page to itself. */
const isAsking = (): boolean => layers.some(({ options }) => !options.isPassive)

/** It counts as seen once it has had its time, or its page has gone; behind a question it waits. */
function useHint(navigation: ScreenNavigation) {
  const button = useRef<View>(null)
  const hint = useRef<Layer>(undefined)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const hide = () => {
    clearTimeout(timer.current)
    hint.current?.close()
    hint.current = undefined
  }
  const close = () => {
    if (hint.current) bindCameraStore.sawHint()
    hide()
  }
  useEffect(() => close, [])
  useEffect(() => navigation.addListener('blur', close), [navigation])
  const { hasShowBindCameraMasking } = bindCameraStore
  /** Before the header has its place there is nothing to point at: its layout asks again. */
  const show = () => {
    const mustWait = () =>
      !hasCamera() || bindCameraStore.hasShowBindCameraMasking || Boolean(hint.current) || isAsking()
    if (mustWait()) return
    button.current?.measureInWindow((x, y, _, height) => {
      if (!x || !y || mustWait()) return
      hint.current = openLayer(<BindCameraMaskingModal top={y + height + 8} />, { motion: 'fade', isPassive: true })
      timer.current = setTimeout(close, hintTime)
    })
  }
  const isHidden = isAsking()
  useEffect(() => (isHidden ? hide() : show()), [isHidden, hasShowBindCameraMasking])
  return { button, close, show }
}

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}
const Button = observer(function BindCameraButton({ thing, navigation }: Props) {
  const header = QXHeaderStyles.use()
  const styles = entryStyles.use()
  const { button, close, show } = useHint(navigation)
  const isBound = bindCameraStore.hasBindCamera(thing)
  const choose = async () => {
    const isKnown = hasCamera() || ThingsStore.isWhole
    if (!isKnown && !(await LoadingUtil.during(ThingsStore.awaitThings(hasCamera)))) return
    if (hasCamera()) navigation.push('ChooseBindCameraScreen', { thing })
    else navigation.push('BindCameraGuidScreen')
  }
  const press = () => {
    close()
    bindCameraStore.pressedEntry()
    if (isBound)
      DialogUtil.createWarnDialog({
        title: I18n.t('SURE_UN_BIND_CAMERA'),
        // what acts stands out of the way of a hasty thumb
        operations: [
          { text: I18n.t('BIND_CAMERA_STOP'), onPress: () => void bindCameraStore.unBindCamera(thing) },
          { text: I18n.t('BIND_CAMERA_KEEP'), isMain: true },
        ],
      })
    else void choose()
  }
  const color = (isBound ? styles.bound.color : header.headerTitleStyle.color) as string
  return (
    <View ref={button} collapsable={false} onLayout={show}>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t(isBound ? 'UN_BIND_CAMERA' : 'BIND_CAMERA')}
        style={styles.button}
        onPress={press}
      >
        <Cctv size={header.rightComponentImageStyle.width} color={color} />
        {!isBound && hasCamera() && !bindCameraStore.hasShowBindCameraRedDot && (
          <View testID="red-dot" style={styles.dot} />
        )}
      </QXTouchableOpacity>
    </View>
  )
})

/** In the header of devices that a camera can watch over. */
export const BindCameraEntry = ({ thing, navigation }: Props) =>
  thing.template.detailTemplate.screenProps.isCameraBindAble && !thing.groupThing ? (
    <Button {...{ thing, navigation }} />
  ) : null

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
  layer: { flex: 1, pointerEvents: 'none' },
  hint: {
    position: 'absolute',
    end: HorizontalSize(30),
    maxWidth: HorizontalSize(480),
    padding: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.ToastBackColor,
  },
  words: { color: 'white' },
}))
