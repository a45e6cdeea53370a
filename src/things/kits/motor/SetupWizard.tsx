import { type ReactNode, useEffect, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { ChevronLeft, CircleCheck } from '../../../ui/icons'
import { Modal } from '../../../ui/overlays/Modal'
import { MainButton } from '../../../ui/page/Buttons'
import { LiveText } from '../../../ui/text/LiveText'
import { QXText } from '../../../ui/text/QXText'
import { useFoot } from '../../../ui/toasts/foot'
import { getMirror } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** One page of the setup, with the step that it sends to the motor. */
export interface WizardPage {
  title: TextKey
  desc: TextKey
  picture: ReactNode
  /** Absent on the last page, which closes by itself. */
  button?: TextKey
  /** The step that the motor must accept before the next page; nothing for a page with text alone. */
  send?(): Promise<boolean>
  /** The button stops the motor: it can be pressed again while there is no answer. */
  isStop?: boolean
}

interface Props {
  isOpen: boolean
  pages: readonly WizardPage[]
  /** Shows a tick after each step. */
  marksSteps?: boolean
  /** The motor is learning, which it can't break off: “Skip” is only on the first page, and beside a failed step. */
  mustFinish?: boolean
  /** Called before a step is sent to the motor. */
  onBegin(): void
  onSkip(): void
  /** The last step has been accepted; a moment later the card closes. */
  onFinish(): void
  close(): void
}

/** In ms. How long the tick after a step is shown. */
const shownTime = 1000
/** In ms. The motor takes a second stop for its other end, so a double tap counts once. */
const doubleTapTime = 1000

type Outcome = 'sending' | 'done' | 'failed'

/** The card with the present page of the setup. */
function Card({ pages, marksSteps, mustFinish, onBegin, onSkip, onFinish, close }: Omit<Props, 'isOpen'>) {
  const styles = cardStyles.use()
  const [index, setIndex] = useState(0)
  const [outcome, setOutcome] = useState<Outcome>()
  const isMounted = useRef(true)
  useEffect(() => {
    isMounted.current = true
    return () => void (isMounted.current = false)
  }, [])
  const { title, desc, picture, button, send, isStop } = pages[index]!
  /** The latest press, and the last page whose step the motor has accepted. */
  const latest = useRef({ press: 0, at: 0, accepted: -1 })
  const isFailed = outcome === 'failed'
  /** A step is on its way to the motor, or has just been accepted. */
  const isUnderWay = outcome !== undefined && !isFailed
  const goTo = (next: number) => {
    latest.current.accepted = next - 1
    setOutcome(undefined)
    setIndex(next)
  }
  /** Goes back to the page that starts the learning again: a motor can't unlearn a single end position. */
  const goBack = () => goTo(pages.findLastIndex((page, at) => at < index && !page.isStop))
  const press = async () => {
    if (!send) return goTo(index + 1)
    if (outcome === 'sending' && Date.now() - latest.current.at < doubleTapTime) return undefined
    const own = ++latest.current.press
    latest.current.at = Date.now()
    onBegin()
    setOutcome('sending')
    const isDone = await send().catch(() => false)
    const { accepted, press: newest } = latest.current
    if (!isMounted.current) return undefined
    if (accepted >= index) {
      // The motor has accepted two stops on the same page, so both end positions are at one place. It has to learn them
      // again.
      if (!isDone || accepted > index || !pages[index + 1]?.isStop) return undefined
      goTo(index - 1)
      return setOutcome('failed')
    }
    if (!isDone) return own === newest ? setOutcome('failed') : undefined
    latest.current.accepted = index
    const next = pages[index + 1]
    if (next && !marksSteps) goTo(index + 1)
    else setOutcome('done')
    if (!next?.button) {
      onFinish()
      setTimeout(close, shownTime)
    } else if (marksSteps) setTimeout(() => isMounted.current && goTo(index + 1), shownTime)
    return undefined
  }
  return (
    <View accessibilityViewIsModal style={styles.card}>
      <View style={styles.head}>
        {index > 0 && button && !isUnderWay ? (
          <QXTouchableOpacity accessibilityLabel={I18n.t('BACK')} hitSlop={12} style={getMirror(true)} onPress={goBack}>
            <ChevronLeft size={HorizontalSize(44)} color={styles.icon.color} />
          </QXTouchableOpacity>
        ) : (
          <View />
        )}
        {button && !isUnderWay && (!mustFinish || index === 0 || isFailed) && (
          <QXTouchableOpacity accessibilityLabel={I18n.t('SKIP_SETUP')} style={styles.skip} onPress={onSkip}>
            <QXText role="row" style={styles.doneMark}>
              {I18n.t('SKIP_SETUP')}
            </QXText>
          </QXTouchableOpacity>
        )}
      </View>
      <ScrollView key={index} style={styles.body} contentContainerStyle={styles.content}>
        <QXText role="title" accessibilityRole="header" style={styles.centred}>
          {I18n.t(title)}
        </QXText>
        <QXText role="body" style={styles.centred}>
          {I18n.t(desc)}
        </QXText>
        <View style={styles.picture}>{picture}</View>
      </ScrollView>
      {outcome === 'done' ? (
        <View style={styles.done}>
          <CircleCheck size={HorizontalSize(64)} color={styles.doneMark.color} />
        </View>
      ) : (
        button && (
          <>
            {isFailed && (
              <QXText role="note" accessibilityRole="alert" style={styles.failed}>
                {I18n.t('OPERATE_FAIL')}
              </QXText>
            )}
            {outcome === 'sending' && isStop && (
              <LiveText role="note" style={styles.centred}>
                {I18n.t('MOTOR_STOPS')}
              </LiveText>
            )}
            <MainButton
              name={I18n.t(isFailed ? 'TRY_AGAIN_1' : button)}
              busy={outcome === 'sending' && !isStop}
              onPress={() => void press()}
            />
          </>
        )
      )}
      <View
        accessible
        accessibilityLabel={I18n.t('MOTOR_STEP', { step: index + 1, count: pages.length })}
        style={styles.dots}
      >
        {pages.map((page, at) => (
          <View key={page.title + at} style={[styles.dot, at === index && styles.now]} />
        ))}
      </View>
    </View>
  )
}

/** The space around the card. It takes the whole screen, so that a message about a refusal is shown at its top. */
function Veil({ children }: { children: ReactNode }) {
  return (
    <View onLayout={useFoot()} style={cardStyles.use().veil}>
      {children}
    </View>
  )
}

/** Leads through the first setup of a motor. It lies over the page until it is done or skipped. */
export function SetupWizard({ isOpen, ...card }: Props) {
  const modal = useRef<Modal>(null)
  useEffect(() => {
    if (isOpen) modal.current?.open()
    else modal.current?.close()
  }, [isOpen])
  return (
    <Modal ref={modal} cancelable={false}>
      <Veil>
        <Card {...card} />
      </Veil>
    </Modal>
  )
}

const cardStyles = createStyles((colors) => ({
  veil: { flex: 1, justifyContent: 'center', padding: HorizontalSize(36) },
  card: {
    minHeight: '62%',
    maxHeight: '88%',
    gap: VerticalSize(28),
    padding: HorizontalSize(36),
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
  },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', minHeight: 44 },
  icon: { color: colors.textColor },
  skip: { minHeight: 44, justifyContent: 'center' },
  /** Held sideways, a phone has no room for all of it. */
  body: { flexGrow: 1, flexShrink: 1 },
  content: { flexGrow: 1, gap: VerticalSize(16) },
  centred: { textAlign: 'center' },
  picture: { flexGrow: 1, justifyContent: 'center', gap: VerticalSize(32), paddingTop: VerticalSize(12) },
  failed: { textAlign: 'center', color: colors.errorTextColor },
  done: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  doneMark: { color: colors.highLightTextColor },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(12) },
  dot: {
    width: HorizontalSize(14),
    height: HorizontalSize(14),
    borderRadius: radius.round,
    backgroundColor: colors.circleBackColor,
  },
  now: { width: HorizontalSize(36), backgroundColor: colors.highLightTextColor },
}))
