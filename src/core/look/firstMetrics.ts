import { initialWindowMetrics } from 'react-native-safe-area-context'

/** Where the app lies between notches and bars: with it the first page is drawn at once, not after a measurement. */
export const getFirstMetrics = () => initialWindowMetrics
