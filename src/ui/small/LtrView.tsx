import { View, type ViewProps } from 'react-native'

const inPage = { dir: 'ltr' } as ViewProps // browsers know no such style
const isPage = typeof document !== 'undefined'

/** Left stays left in it in every language: for figures with their units, and for what runs with time. */
export const LtrView = ({ style, ...props }: ViewProps) => (
  <View {...props} {...(isPage && inPage)} style={[style, !isPage && { direction: 'ltr' }]} />
)
