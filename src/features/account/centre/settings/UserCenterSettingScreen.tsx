/*
 * Lists the settings of the account and the app as rows that lead to their screens, and offers to
 * sign out. Some rows show a present value: the language is looked up on each render, while the
 * lock and the colours are read asynchronously by `useValues`. Other features add rows through the
 * slot `userSettings`, whose type is declared here.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { languageSource } from '../../../../core/config/languages'
import type { Routes, ScreenNavigation, ScreenProps } from '../../../../core/module'
import { getSlot } from '../../../../core/registry'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { LanguageManager } from '../../../../core/texts/LanguageManager'
import { Grid2x2, KeyRound, Languages, Mail, ShieldCheck, SunMoon } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import type { Picture } from '../../../../ui/touch/QXImage'
import { askToSignOut } from '../leave/questions'
import { patternLock } from '../lock/patternLock'
import { readColourMode } from './colourModes'

/** A row that another feature has among the user's settings. */
export interface UserSetting {
  name: TextKey
  icon: Picture
  /**
   * The row opens this screen without parameters, so it must be one that can do without them.
   */
  route: keyof Routes
}
/**
 * Adds the slot to the shared interface by declaration merging, so that `getSlot('userSettings')`
 * yields typed rows.
 */
declare module '../../../../core/module' {
  interface Slots {
    userSettings: UserSetting
  }
}

/** The values at the ends of rows, read again when the user comes back from the screens that change them. */
function useValues(navigation: ScreenNavigation) {
  // Each value is missing until its first reading arrives; its row is shown without one meanwhile.
  const [values, setValues] = useState<{ lock?: TextKey; look?: TextKey }>({})
  useEffect(() => {
    const refresh = () => {
      // Merges into the newest state, because the two readings end in any order: replacing the
      // whole object would drop the value that came first.
      const add = (found: typeof values) => setValues((before) => ({ ...before, ...found }))
      // `waitIsOn` tries again after each failure, so this value may come much later than the
      // colours. Neither waits for the other.
      void patternLock.waitIsOn().then((isOn) => add({ lock: isOn ? 'ON' : 'OFF' }))
      void readColourMode().then(({ name }) => add({ look: name }))
    }
    // The first reading doesn't depend on a focus event. The function returned below removes the
    // listener when the screen goes.
    refresh()
    return navigation.addListener('focus', refresh)
  }, [navigation])
  return values
}

/** All that the user decides about the account and about the app on this phone. */
export default observer(function UserCenterSettingScreen({ navigation }: ScreenProps<'UserCenterSettingScreen'>) {
  useHeader(navigation, I18n.t('setting'))
  const { lock, look } = useValues(navigation)
  // A guest gets no row for changing the password, and signing out is marked as dangerous. The
  // news row needs an e-mail address.
  const { isAnonyMousLogin, email } = currentUserStore
  const tag = LanguageManager.getCurrentOrvaneTag()
  const language = languageSource.find((one) => one.tag === tag)?.name
  // The text key is also the React key, so two rows of one group must not share a name, including
  // those from the slot.
  const row = (icon: Picture, name: TextKey, route: keyof Routes, value?: string) => (
    <Row key={name} icon={icon} name={I18n.t(name)} value={value} onPress={() => navigation.navigate(route)} />
  )
  return (
    <Page>
      <Group>
        {row(ShieldCheck, 'ORVANE_ACCOUNT', 'UserCenterOrvaneAccountScreen')}
        {!isAnonyMousLogin && row(KeyRound, 'CHANGE_PASSWORD_TITLE', 'UserCenterChangedPasswordScreen')}
        {row(Grid2x2, 'PATTERN_LOCK', 'ChangeGestureAndSwitchScreen', lock && I18n.t(lock))}
      </Group>
      <Group>
        {row(Languages, 'SELECT_LANGUAGE', 'UserCenterSelectLanguageScreen', language)}
        {row(SunMoon, 'DARK_MODE_TITLE', 'UserCenterDarkModeScreen', look && I18n.t(look))}
        {email && row(Mail, 'EMAIL_NEWS', 'UserCenterEmailNewsScreen')}
        {getSlot('userSettings').map(({ icon, name, route }) => row(icon, name, route))}
      </Group>
      <Group>
        <Row danger={isAnonyMousLogin} arrow={false} name={I18n.t('SIGN_OUT')} onPress={askToSignOut} />
      </Group>
    </Page>
  )
})
