import { NativeModules } from 'react-native'
import { cameraStandIn } from './standIns/cameras'
import { deskStandIn } from './standIns/desk'
import { fileStandIn } from './standIns/files'
import { generalStandIns, watchBrowserScheme } from './standIns/general'
import { loggingStandIns } from './standIns/logging'
import { mediaStandIns } from './standIns/media'
import { permissionsStandIn } from './standIns/permissions'
import { watchBrowserNetwork } from './standIns/phone'
import { pluginStandIns } from './standIns/plugins'
import { pushStandIns } from './standIns/push'
import { radioStandIns } from './standIns/radios'
import { servicesStandIn } from './standIns/services'
import { sharingStandIns } from './standIns/sharing'
import { listenToSimulator } from './standIns/simulator'
import { widgetStandIns } from './standIns/widgets'

/** What the phone does natively, written in TypeScript for the browser and the tests. */
Object.assign(NativeModules, {
  FileModule: fileStandIn,
  PermissionsModule: permissionsStandIn,
  PhoneModule: servicesStandIn,
  ZenDeskModel: deskStandIn,
  ...generalStandIns,
  ...loggingStandIns,
  ...mediaStandIns,
  ...pluginStandIns,
  ...pushStandIns,
  ...radioStandIns,
  ...sharingStandIns,
  ...widgetStandIns,
  CustomCameraModule: cameraStandIn,
})

if (typeof EventSource !== 'undefined') {
  watchBrowserNetwork()
  watchBrowserScheme()
  listenToSimulator()
}
