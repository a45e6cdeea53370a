import { Text } from 'react-native'
export const Root = () => <Text>Orvane</Text>
