import { type ReactNode, useEffect, useState } from 'react'
import type { Receiver } from '../../connectivity/devices/ShareHttp'
import type { ScreenNavigation } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { getCountryByCode, loadCountryNames } from '../../core/texts/getCountryByCode'
import { I18n } from '../../core/texts/I18n'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { QXTextInput } from '../../ui/rows/QXTextInput'
import { useFault } from '../../ui/rows/useFault'
import { NoteField } from './NoteField'
import { getOwnCountry } from './ownCountry'

/** The typed account of the receiver, and the owner's note about them. */
export function useReceiver() {
  const [typed, setTyped] = useState(() => ({ account: '', comment: '', country: getOwnCountry() }))
  const { account, comment, country } = typed
  const [, setNamed] = useState(false) // draws the country's name once the names are there
  useEffect(() => void loadCountryNames(I18n.getCurrentLang()).then(() => setNamed(true)), [])
  const countryName = getCountryByCode(country.id, I18n.getCurrentLang()) ?? ''
  const fault = useFault()
  return {
    ...typed,
    countryName,
    fault,
    /** Says at the account that it doesn't exist. Only a phone number may belong to another country. */
    tellUnknown: (user: Receiver) =>
      fault.tell(
        'email' in user ? I18n.t('SHARE_NO_ACCOUNT_YET') : I18n.t('SHARE_NO_SUCH_ACCOUNT', { country: countryName }),
      ),
    isTouched: Boolean(account.trim() || comment.trim()),
    edit: (part: Partial<typeof typed>) => setTyped((before) => ({ ...before, ...part })),
  }
}

interface Props {
  receiver: ReturnType<typeof useReceiver>
  navigation: ScreenNavigation
  title?: string
  /** Replaces the usual hint in the account field. */
  placeholder?: string
  autoFocus?: boolean
  /** Rows above the fields. */
  children?: ReactNode
  /** False hides the fields. */
  isOpen?: boolean
  /** The user can't choose another country. */
  isAtHome?: boolean
}

/** A form for the person to share with: account, country and a note. */
export function ReceiverForm({ receiver, navigation, children, isOpen = true, isAtHome, ...props }: Props) {
  const { account, comment, country, countryName, fault, edit } = receiver
  const chooseCountry = () =>
    navigation.push('SelectCountryCodeScreen', {
      filterRegion: currentUserStore.userRegion,
      onSelectCountryCode: (id: string, countryCode: string) => edit({ country: { id, countryCode } }),
    })
  const fields = [
    <QXTextInput
      key="account"
      autoFocus={props.autoFocus}
      fault={fault}
      autoCapitalize="none"
      autoCorrect={false}
      keyboardType="email-address"
      accessibilityLabel={I18n.t('ACCOUNT')}
      placeholder={props.placeholder ?? I18n.t('PLEASE_INPUT_SHARE_ACCOUNT')}
      value={account}
      onChangeText={(text) => edit({ account: text })}
    />,
    <Row
      key="country"
      name={`${countryName} (\u200e${country.countryCode})`}
      description={I18n.t('HOME_SHARE_COUNTRY')}
      onPress={isAtHome ? undefined : chooseCountry}
    />,
    <NoteField key="note" value={comment} onChangeText={(text) => edit({ comment: text })} />,
  ]
  return (
    <Group title={props.title}>
      {children}
      {isOpen && fields}
    </Group>
  )
}
