/*
 * Shows whether the pattern lock is on and leads to the pages that change it. It changes nothing
 * itself: it asks `patternLock` for the state and passes the user on.
 */
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { patternLock } from './patternLock'

export default function ChangeGestureAndSwitchScreen({ navigation }: ScreenProps<'ChangeGestureAndSwitchScreen'>) {
  useHeader(navigation, I18n.t('PATTERN_LOCK'))
  // Undefined until the first answer. The row then shows "--" instead of a switch that might be
  // wrong.
  const [isOn, setOn] = useState<boolean>()
  useEffect(() => {
    const refresh = () => void patternLock.waitIsOn().then(setOn)
    refresh()
    // The lock changes on other pages, so the state is read again on each return. The returned
    // function removes the listener when the page goes.
    return navigation.addListener('focus', refresh)
  }, [navigation])
  /** Opens the page that turns the lock on or off. The switch itself changes only when that is done. */
  const openSwitchPage = () =>
    patternLock.mayBeOn()
      ? navigation.navigate('checkGestureScreen', { turnsOff: true })
      : navigation.navigate('UserCenterPatternLockScreen')
  return (
    <Page>
      <Group note={I18n.t('PATTERN_LOCK_DESC')}>
        {isOn === undefined ? (
          <Row name={I18n.t('PATTERN_LOCK')} value="--" />
        ) : (
          <Row name={I18n.t('PATTERN_LOCK')} on={isOn} onToggle={openSwitchPage} />
        )}
        {isOn && (
          <Row
            name={I18n.t('CHANGE_GESTURE')}
            onPress={() => navigation.navigate('checkGestureScreen', { turnsOff: false })}
          />
        )}
      </Group>
    </Page>
  )
}
