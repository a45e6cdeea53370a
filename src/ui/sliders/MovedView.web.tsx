export { View as MovedView } from 'react-native'
