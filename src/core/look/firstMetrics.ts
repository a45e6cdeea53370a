import { initialWindowMetrics } from 'react-native-safe-area-context'

/** The app's area and safe insets, so that the first page can be rendered without waiting for a measurement. */
export const getFirstMetrics = () => initialWindowMetrics
