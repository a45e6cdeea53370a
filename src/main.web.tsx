import './native/installStandIns' // must stay first: modules read NativeModules while they load
import { AppRegistry } from 'react-native'
import { Root } from './start/Root'

AppRegistry.registerComponent('orvane', () => Root)
AppRegistry.runApplication('orvane', { rootTag: document.getElementById('root') })
