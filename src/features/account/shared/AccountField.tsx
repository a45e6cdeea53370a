/*
 * Sets up the common text field for an account name, with a placeholder that depends on `way`.
 */
import type { ComponentProps } from 'react'
import type { LoginRegistWay } from '../../../core/session/AuthRegionUtils'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { tidyNumber } from '../../../core/util/phoneNumber'
import { UserRound } from '../../../ui/icons'
import { Field } from './Field'

const placeholders: Record<LoginRegistWay, TextKey> = {
  PHONE_NUMBER: 'ENTER_PHONE_ACCOUNT_PLEASE',
  BOTH: 'ENTER_PHONE_OR_EMAIL_ACCOUNT',
  EMAIL: 'PLEASE_INPUT_EMAIL',
}

interface Props {
  /** Whether to ask for an e-mail address, a phone number or either. */
  way: LoginRegistWay
  value: string
  onChangeText(account: string): void
  fault?: TextKey
  leftIcon?: ComponentProps<typeof Field>['leftIcon']
  onSubmitEditing?(): void
}

/**
 * `onChangeText` is taken out of the rest on purpose: left in `input`, the later spread would
 * replace the handler that tidies the text. The keyboard is the same for each `way`, since an
 * address and a number may share the field.
 */
export const AccountField = ({ way, leftIcon = UserRound, onChangeText, ...input }: Props) => (
  <Field
    leftIcon={leftIcon}
    placeholder={I18n.t(placeholders[way])}
    keyboardType="email-address"
    autoComplete="username"
    textContentType="username"
    onChangeText={(text) => onChangeText(tidyNumber(text))}
    {...input}
  />
)
