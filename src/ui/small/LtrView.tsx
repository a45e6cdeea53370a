import { View, type ViewProps } from 'react-native'
import { I18n } from '../../core/texts/I18n'

const isPage = typeof document !== 'undefined'

/** Phones take a style for this, browsers the attribute `dir`. */
const Directed = ({ direction, style, ...props }: ViewProps & { direction: 'ltr' | 'rtl' }) => (
  <View {...props} {...(isPage && ({ dir: direction } as ViewProps))} style={[style, !isPage && { direction }]} />
)

/**
 * Left stays left in it in every language: for figures with their units, for what runs with time, and for pages side by
 * side, whose scrolling phones and browsers count from different ends where texts are read from right to left.
 */
export const LtrView = (props: ViewProps) => <Directed direction="ltr" {...props} />

/** Follows the language again: for what stands in an `LtrView` and is read as a whole. */
export const ReadingView = (props: ViewProps) => <Directed direction={I18n.isRTL() ? 'rtl' : 'ltr'} {...props} />
