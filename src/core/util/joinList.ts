import { I18n } from '../texts/I18n'

/** "Hall, Kitchen, Porch" */
export const joinList = (parts: readonly string[]): string =>
  parts.length ? parts.reduce((others, last) => I18n.t('LIST_COMMA', { others, last })) : ''
