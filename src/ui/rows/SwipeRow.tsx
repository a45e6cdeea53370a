import {
  createContext,
  type ReactNode,
  type Ref,
  use,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { Animated, type LayoutChangeEvent, PanResponder, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { nativeDriver } from '../small/nativeDriver'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { type ReaderAction, ReaderActions } from '../touch/readerActions'
import { swallowClick } from './swallowClick'

export interface SwipeRowHandle {
  /** Closes the row. */
  animHide(): void
}

interface Props {
  ref?: Ref<SwipeRowHandle>
  /** The buttons that a swipe towards the start reveals. */
  renderRightActions(): ReactNode
  enabled?: boolean
  /** Called with the row when it opens, so that another open row can be closed: see `useOpenRow`. */
  slideCallback?(row: SwipeRowHandle): void
  children: ReactNode
}

/** How far a row is open, from 0 to the width of its buttons. */
class Slide {
  readonly x = new Animated.Value(0)
  /** The buttons are there only while the row is aside: their colour must not shine through its edges. */
  readonly visibility = this.x.interpolate({ inputRange: [-1, 0, 1], outputRange: [1, 0, 1], extrapolate: 'clamp' })
  /** Width of the hidden buttons. */
  private width = 0
  private open = false

  constructor(private readonly onOpen: () => void) {}

  /** The direction in which the row opens: 1 is to the right. */
  private get sign(): number {
    return I18n.isRTL() ? 1 : -1
  }
  private setOpen(open: boolean): void {
    Animated.timing(this.x, {
      toValue: open ? this.sign * this.width : 0,
      duration: 180,
      useNativeDriver: nativeDriver,
    }).start()
    if (open && !this.open) this.onOpen()
    this.open = open
  }
  readonly show = (): void => this.setOpen(true)
  readonly hide = (): void => this.setOpen(false)
  readonly measure = (event: LayoutChangeEvent): void => void (this.width = event.nativeEvent.layout.width)

  /** How far the row is open when the finger has moved by `dx`. */
  private reach = (dx: number): number =>
    Math.max(0, Math.min(this.sign * dx + (this.open ? this.width : 0), this.width))

  responder(isEnabled: () => boolean) {
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
        isEnabled() && Math.abs(dx) > 8 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_event, { dx }) => this.x.setValue(this.sign * this.reach(dx)),
      onPanResponderRelease: (_event, { dx, vx }) => {
        swallowClick()
        const fast = Math.abs(vx) > 0.4
        this.setOpen(fast ? Math.sign(vx) === this.sign : this.reach(dx) > this.width / 2)
      },
      onPanResponderTerminate: this.hide,
    })
  }
}

/** Adds the action of a hidden button to the row, for screen readers. Returns how to remove it. */
const Offer = createContext<(action: ReaderAction) => () => void>(() => () => undefined)

/** Collects the actions of the row's hidden buttons; `offer` is the value of `Offer`. */
function useOffers() {
  const [actions, setActions] = useState<readonly ReaderAction[]>([])
  const [offer] = useState(() => (action: ReaderAction) => {
    setActions((all) => [...all, action])
    return () => setActions((all) => all.filter((one) => one !== action))
  })
  return [actions, offer] as const
}

/**
 * A row that is swiped aside to reveal its buttons. The keyboard can reach them, too. Screen readers skip hidden
 * buttons, and get them as actions of the row.
 */
export function SwipeRow({ ref, renderRightActions, enabled = true, slideCallback, children }: Props) {
  const styles = rowStyles.use()
  const latest = useRef({ enabled, slideCallback })
  useLayoutEffect(() => void (latest.current = { enabled, slideCallback }))
  const [slide] = useState(() => {
    const made: Slide = new Slide(() => latest.current.slideCallback?.({ animHide: made.hide }))
    return made
  })
  const [responder] = useState(() => slide.responder(() => latest.current.enabled))
  useImperativeHandle(ref, () => ({ animHide: slide.hide }), [slide])
  const [actions, offer] = useOffers()
  useEffect(() => {
    if (!enabled) slide.hide()
  }, [enabled, slide])
  return (
    <View style={styles.row}>
      <Animated.View {...responder.panHandlers} style={[styles.content, { transform: [{ translateX: slide.x }] }]}>
        <ReaderActions value={actions}>{children}</ReaderActions>
      </Animated.View>
      {/* lies below, but is read after the row that it is about */}
      {enabled && (
        <Animated.View
          onLayout={slide.measure}
          onFocus={slide.show}
          style={[styles.actions, { opacity: slide.visibility }]}
        >
          <Offer value={offer}>{renderRightActions()}</Offer>
        </Animated.View>
      )}
    </View>
  )
}

interface ButtonProps {
  name: string
  /** Name of the row, for screen readers: “Remove, Leo”. */
  of: string
  /** Makes the button red, for what can't be undone. */
  danger?: boolean
  onPress(): void
}

/** A button that a swiped row reveals. */
export function SwipeButton({ name, of, danger, onPress }: ButtonProps) {
  const styles = rowStyles.use()
  const offer = use(Offer)
  const latest = useRef(onPress)
  useLayoutEffect(() => void (latest.current = onPress))
  useLayoutEffect(() => offer({ label: name, run: () => latest.current() }), [offer, name])
  return (
    <QXTouchableOpacity
      accessibilityLabel={`${name}, ${of}`}
      onPress={onPress}
      style={[styles.button, danger && styles.danger]}
    >
      <QXText role="value" style={styles.buttonText}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** Keeps at most one row of a list open: when another one opens, the last one closes. */
export function useOpenRow() {
  const [rows] = useState(() => {
    let open: SwipeRowHandle | undefined
    return {
      onOpen(row: SwipeRowHandle) {
        if (open?.animHide !== row.animHide) open?.animHide()
        open = row
      },
      close() {
        open?.animHide()
        open = undefined
      },
    }
  })
  return rows
}

const rowStyles = createStyles((colors) => ({
  row: { overflow: 'hidden' },
  actions: { position: 'absolute', top: 0, bottom: 0, end: 0, flexDirection: 'row', alignItems: 'stretch' },
  // a mouse that marks text would end the swipe
  content: {
    zIndex: 1,
    backgroundColor: colors.appForegroundColor,
    touchAction: 'pan-y',
    userSelect: 'none',
  } as ViewStyle,
  button: {
    minWidth: HorizontalSize(150),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(28),
    backgroundColor: '#6B7671',
  },
  danger: { backgroundColor: '#C2362B' },
  buttonText: { color: '#FFFFFF', textAlign: 'center' },
}))
