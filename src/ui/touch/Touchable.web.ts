export { TouchableOpacity as Touchable } from 'react-native'
