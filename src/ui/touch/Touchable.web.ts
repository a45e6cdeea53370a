/** On phones `Touchable` adds presses on disabled buttons. The browser's component has them already. */
export { TouchableOpacity as Touchable } from 'react-native'
