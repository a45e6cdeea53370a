/*
 * Sets up the shared `Field` for a password, with hidden text, an eye and a lock.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Lock } from '../../../ui/icons'
import { Field } from './Field'

interface Props {
  name: 'PASSWORD' | 'SET_PASSWORD' | 'REPEAT_PASSWORD'
  value: string
  onChangeText(password: string): void
  fault?: TextKey
  onSubmitEditing?(): void
}

/**
 * `name` picks the placeholder and tells password managers whether to offer a saved password or a
 * new one. It isn't passed on to `Field`.
 */
export const PasswordField = ({ name, ...input }: Props) => (
  <Field
    secureTextEntry
    showIconEye
    leftIcon={Lock}
    placeholder={I18n.t(name)}
    autoComplete={name === 'PASSWORD' ? 'current-password' : 'new-password'}
    textContentType={name === 'PASSWORD' ? 'password' : 'newPassword'}
    {...input}
  />
)
