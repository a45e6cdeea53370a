/*
 * Presents the guide to the home tab as two cards at the bottom, one about the home and one about
 * its rooms. The shared `guide` object holds the position: `isAtRooms` selects the card, and the
 * first card's button sets it. The second card's button records in the settings that the guide has
 * been shown and resets the position. Both cards use the same `Step`, which only draws and reports
 * the touch.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { guide } from './Spotlight'

/**
 * Called when the card's button is touched. The card doesn't know whether that leads to the next
 * hint or ends the guide.
 */
interface StepProps {
  nextStep(): void
}

/** One hint of the guide, with the button that goes on. */
function Step({
  title,
  text,
  button,
  isLast,
  nextStep,
}: StepProps & Record<'title' | 'text' | 'button', string> & { isLast?: boolean }) {
  // Only the second step passes `isLast`. Where it is undefined, `!isLast` is true and the first
  // dot gets `currentDot`, which comes later in the style list and so widens it from 6 to 18.
  const styles = guideStyles.use()
  return (
    <View role="dialog" aria-label={title} style={styles.card}>
      <QXText role="heading">{title}</QXText>
      <QXText role="value">{text}</QXText>
      <View style={styles.foot}>
        {/* in the same direction as the introduction's */}
        <LtrView style={styles.dots}>
          <View style={[styles.dot, !isLast && styles.currentDot]} />
          <View style={[styles.dot, isLast && styles.currentDot]} />
        </LtrView>
        <QXTouchableOpacity accessibilityLabel={button} timeOutInterval={-1} style={styles.button} onPress={nextStep}>
          <QXText role="value" style={styles.buttonText}>
            {button}
          </QXText>
        </QXTouchableOpacity>
      </View>
    </View>
  )
}

/**
 * The fixed texts follow `{...props}`, so a caller can't replace them by accident.
 */
export const HomePageGuideStepOneComponent = (props: StepProps) => (
  <Step {...props} title={I18n.t('HOME_GUIDE_HOME')} text={I18n.t('HOME_GUIDE_HOME_TEXT')} button={I18n.t('NEXT')} />
)
export const HomePageGuideStepTwoComponent = (props: StepProps) => (
  <Step
    {...props}
    isLast
    title={I18n.t('HOME_GUIDE_ROOMS')}
    text={I18n.t('HOME_GUIDE_ROOMS_TEXT')}
    button={I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN')}
  />
)

/** The hints of the guide; `HomeGuide` decides when they are shown. */
export const HomePageGuide = observer(function HomePageGuide() {
  const styles = guideStyles.use()
  // The setting outlives this run, while the two flags on `guide` steer what is on screen.
  // Clearing `isAtRooms` makes another run begin with the first card. `isJustOver` holds back the
  // prompt about the trial account in `CompleteAccount`, which would otherwise become due as soon
  // as the setting changes.
  const finish = () => {
    settingStore.setShowHomeGuide5_0()
    Object.assign(guide, { isAtRooms: false, isJustOver: true })
  }
  return (
    <View style={styles.place}>
      {guide.isAtRooms ? (
        <HomePageGuideStepTwoComponent nextStep={finish} />
      ) : (
        <HomePageGuideStepOneComponent nextStep={() => void (guide.isAtRooms = true)} />
      )}
    </View>
  )
})

/**
 * `box-none` on `place` keeps the padding around the card from catching touches, while the card
 * itself still receives them. The dots have fixed sizes; most other measures scale with the
 * window.
 */
const guideStyles = createStyles((colors) => ({
  place: { position: 'absolute', start: 0, end: 0, bottom: 0, padding: HorizontalSize(28), pointerEvents: 'box-none' },
  card: {
    padding: HorizontalSize(36),
    gap: HorizontalSize(12),
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
    boxShadow: '0 8px 32px rgba(0,0,0,0.18)',
  },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: HorizontalSize(12) },
  dots: { flexDirection: 'row', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: radius.round, backgroundColor: colors.disableBtnBg },
  currentDot: { width: 18, backgroundColor: colors.highLightTextColor },
  button: {
    minHeight: 44,
    minWidth: HorizontalSize(180),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(40),
    borderRadius: radius.round,
    backgroundColor: colors.buttonBackgroundColor,
  },
  buttonText: { color: colors.buttonTitleColor, fontWeight: '600' },
}))
