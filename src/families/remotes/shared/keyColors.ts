import type { Scheme } from '../../../core/look/ColorSchemeUtil'

/** Remotes have dark keys, by day and by night. */
export const getKeyColors = (scheme: Scheme) =>
  scheme === 'dark'
    ? { key: '#34403C', raised: '#4A5853', mark: '#EEF3F1', quiet: '#AEBBB6' }
    : { key: '#2C3834', raised: '#44534E', mark: '#FFFFFF', quiet: '#C2CDC8' }
