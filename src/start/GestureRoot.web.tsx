/** The app's outermost view. It needs no gestures here, as browsers have their own way back. */
export { View as GestureRoot } from 'react-native'
