import { View, type ViewProps } from 'react-native'
import { I18n } from '../../core/texts/I18n'

const isPage = typeof document !== 'undefined'

/** Sets the direction of a view, for which phones need a style and browsers the attribute `dir`. */
const Directed = ({ direction, style, ...props }: ViewProps & { direction: 'ltr' | 'rtl' }) => (
  <View {...props} {...(isPage && ({ dir: direction } as ViewProps))} style={[style, !isPage && { direction }]} />
)

/**
 * A view in which left stays left in every language: for numbers with their units, for charts over time, and for pages
 * side by side, as phones and browsers count their scrolling from different ends in right-to-left languages.
 */
export const LtrView = (props: ViewProps) => <Directed direction="ltr" {...props} />

/** A view within an `LtrView` that follows the direction of the language again. */
export const ReadingView = (props: ViewProps) => <Directed direction={I18n.isRTL() ? 'rtl' : 'ltr'} {...props} />
