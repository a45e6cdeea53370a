/*
 * Shows the checkbox for the terms and holds the check that a form runs before it goes on. The two
 * halves share no state: `hasAgreed` emits an event when the box isn't ticked, and a mounted
 * `PrivacySelector` answers it by shaking. Whether the box is ticked belongs to the parent, which
 * passes the same value to both.
 */
import { useEffect, useRef } from 'react'
import { Animated } from 'react-native'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { ScreenNavigation } from '../../../core/module'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { PolicyText } from './PolicyText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Tick } from './Tick'

/** Whether the user has ticked the terms. If not, a message says so and the tick shakes. */
export function hasAgreed(isSelectPrivacy: boolean): boolean {
  if (isSelectPrivacy) return true
  toast('PLEASE_SELECT_PRIVACY_5_0')
  AppEventEmitter.emit(StorageKeys.NOT_SELECT_PRIVACY_SHAKE)
  return false
}

interface Props {
  selected: boolean
  onChange(selected: boolean): void
  navigation: ScreenNavigation
}

/** The agreement that region "cn" asks for before anything is sent. */
export function PrivacySelector({ selected, onChange, navigation }: Props) {
  // The ref keeps one animated value across renders, so the effect below subscribes once and not
  // after every tick.
  const place = useRef(new Animated.Value(0)).current
  useEffect(() => {
    // Five steps of 45 ms make a shake of 225 ms. The last step must be 0, or the row would stay
    // shifted.
    const shake = Animated.sequence(
      [8, -8, 5, -5, 0].map((toValue) =>
        Animated.timing(place, { toValue, duration: 45, useNativeDriver: nativeDriver }),
      ),
    )
    const listening = AppEventEmitter.addListener(StorageKeys.NOT_SELECT_PRIVACY_SHAKE, () => shake.start())
    return () => listening.remove()
  }, [place])
  // The label for screen readers is the whole sentence as plain text, since the visible one is
  // made of link elements.
  const terms = I18n.t('PRIVACY_POLICY_USER_BTN_TITLE')
  const name = I18n.t('PRIVACY_AGREED', { terms, policy: I18n.t('PRIVACY_POLICY_BTN_TITLE') })
  return (
    <Animated.View style={{ transform: [{ translateX: place }] }}>
      <Tick name={name} selected={selected} onChange={() => onChange(!selected)}>
        <PolicyText sentence="PRIVACY_AGREED" navigation={navigation} />
      </Tick>
    </Animated.View>
  )
}
