/** Pages aren't dragged back in the browser, which has a way of its own. */
export { View as GestureRoot } from 'react-native'
