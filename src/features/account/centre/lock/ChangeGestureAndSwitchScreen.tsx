import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { QXTouchableItem } from '../../../../ui/touch/QXTouchableItem'
import { Card, LinkRow, Page, useHeader } from '../layout'
import { patternLock } from './patternLock'

/** Turns the pattern lock on and off, and leads to another pattern. */
export default function ChangeGestureAndSwitchScreen({ navigation }: ScreenProps<'ChangeGestureAndSwitchScreen'>) {
  useHeader(navigation, I18n.t('PATTERN_LOCK'))
  const [isOn, setOn] = useState(false)
  useEffect(() => {
    const refresh = () => void patternLock.isOn().then(setOn)
    refresh()
    return navigation.addListener('focus', refresh)
  }, [navigation])
  const turn = () =>
    isOn
      ? navigation.navigate('checkGestureScreen', { turnsOff: true })
      : navigation.navigate('UserCenterPatternLockScreen')
  return (
    <Page desc={I18n.t('PATTERN_LOCK_DESC')}>
      <Card>
        <QXTouchableItem name={I18n.t('PATTERN_LOCK')} iconType="switch" iconStateOn={isOn} onPress={turn} />
        {isOn && (
          <LinkRow
            name={I18n.t('CHANGE_GESTURE')}
            onPress={() => navigation.navigate('checkGestureScreen', { turnsOff: false })}
          />
        )}
      </Card>
    </Page>
  )
}
