/** A view that `moveView` moves. In browsers any view will do. */
export { View as MovedView } from 'react-native'
