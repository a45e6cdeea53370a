/** The app's outermost view, in which pages can be dragged back. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler'
