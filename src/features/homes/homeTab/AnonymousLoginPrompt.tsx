/*
 * Shows a trial user, once, what the account badge is for. An invisible view laid over the badge
 * measures its place in the window on layout and on focus. If the tab is free, that rectangle goes
 * to a modal, which draws a second badge at the same spot with a help card under it.
 * `hasShowAnonymousMasking` in the user store keeps it from coming back, and the `mask` ref lets
 * the prompt close the modal when it is unmounted itself.
 */
import { useEffect, useRef, useState } from 'react'
import { Pressable, View } from 'react-native'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { layers } from '../../../ui/overlays/layers'
import type { Bounds } from '../../../ui/overlays/Popover'
import { SlideModal } from '../../../ui/overlays/SlideModal'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableText } from '../../../ui/touch/QXTouchableText'
import { AccountBadge } from './AccountBadge'

/** A dark layer over the page, with a bright copy of the badge above the real one, and its explanation. */
function Mask({ from, close }: { from: Bounds; close(): void }) {
  const styles = promptStyles.use()
  const layer = useRef<View>(null)
  // The badge is measured from the window's edge, but `left` counts from this layer. With the
  // app's column starting at 400 and the badge at 700, the copy belongs at 700 - 400 = 300. Until
  // the first layout has been measured the offset is 0, which is already right where the app fills
  // the window.
  const [appX, setAppX] = useState(0) // on a wide window the app is a column
  const findApp = () => layer.current?.measureInWindow((x) => setAppX(x))
  return (
    <Pressable ref={layer} onLayout={findApp} tabIndex={-1} style={styles.mask} onPress={close}>
      <View
        aria-hidden
        style={[styles.lit, { top: from.y, left: from.x - appX, width: from.width, height: from.height }]}
      >
        <AccountBadge />
      </View>
      <View
        role="dialog"
        aria-label={I18n.t('HOME_TRIAL_TITLE')}
        style={[styles.help, { marginTop: from.y + from.height + HorizontalSize(20) }]}
      >
        <QXText role="heading">{I18n.t('HOME_TRIAL_TITLE')}</QXText>
        <QXText role="value">{I18n.t('HOME_TRIAL_TEXT')}</QXText>
        <QXTouchableText style={styles.done} textStyle={styles.doneText} onPress={close}>
          {I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN')}
        </QXTouchableText>
      </View>
    </Pressable>
  )
}

/** Explains the badge “complete your account” to a user on trial, and darkens everything else. */
export class AnonymousLoginMask extends SlideModal {
  override getContent() {
    // Translates the names of the measurement into those of `Bounds`. Without a measurement
    // everything falls back to 0.
    const { pageX: x = 0, pageY: y = 0, width = 0, height = 0 } = this.props.fromViewMeasure ?? {}
    return <Mask from={{ x, y, width, height }} close={() => this.close()} />
  }
}

/** Lies over the badge, and explains it to the user once: when the home tab is in front and nothing covers it. */
export function AnonymousLoginPrompt({ navigation }: { navigation: ScreenNavigation }) {
  const view = useRef<View>(null)
  const mask = useRef<AnonymousLoginMask>(undefined)
  // The modal lives outside this component's tree, so it has to be closed by hand when the badge
  // disappears.
  useEffect(() => () => mask.current?.close(), [])
  const show = () =>
    view.current?.measureInWindow((pageX, pageY, width, height) => {
      // Each open layer must be passive or foremost; a single other one is enough to put the
      // prompt off until the next layout or focus.
      const isFree = navigation.isFocused() && layers.every(({ options }) => options.isPassive || options.isForemost)
      // A coordinate of 0 or undefined counts as not yet measured. The checks stand inside the
      // callback because the measurement arrives later, when focus or layers may have changed.
      if (!pageX || !pageY || !isFree || currentUserStore.hasShowAnonymousMasking) return
      // The save isn't awaited: the mask opens even if it fails, and the failure is only logged.
      currentUserStore
        .saveHasShowAnonymousMasking(true)
        .catch((error: Error) => LogUtil.warn('AnonymousLoginPrompt ', error.message))
      mask.current = new AnonymousLoginMask({
        direction: 'down',
        backdropColor: 'rgba(0,0,0,0.7)', // of the whole window
        fromViewMeasure: { pageX, pageY, width, height },
        // Drops the closed modal, so that the cleanup on unmount finds nothing left to close.
        onClosed: () => void (mask.current = undefined),
      })
      mask.current.open()
    })
  // Without a dependency list the effect runs after each render, so the listener always calls the
  // latest `show`. The function that `addListener` returns removes the previous one.
  useEffect(() => navigation.addListener('focus', show))
  // `onLayout` covers the first appearance, when the tab may have had its focus event already.
  // `pointerEvents: 'none'` lets touches through to the button below.
  return <View ref={view} style={promptStyles.use().over} onLayout={show} />
}

const promptStyles = createStyles((colors) => ({
  over: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, pointerEvents: 'none' },
  mask: { flex: 1, alignItems: 'flex-end', paddingHorizontal: HorizontalSize(20) },
  lit: { position: 'absolute' },
  done: { alignSelf: 'flex-end', minHeight: 44, justifyContent: 'center' },
  doneText: { color: colors.highLightTextColor, fontWeight: '600' },
  help: {
    width: HorizontalSize(500),
    padding: HorizontalSize(36),
    gap: HorizontalSize(12),
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
  },
}))
