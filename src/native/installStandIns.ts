import { NativeModules } from 'react-native'
import { arrivalStandIn } from './standIns/arrivals'
import { cameraStandIn } from './standIns/cameras'
import { companionStandIns } from './standIns/companions'
import { deskStandIn } from './standIns/desk'
import { fileStandIn } from './standIns/files'
import { generalStandIns, watchBrowserScheme } from './standIns/general'
import { lockStandIn } from './standIns/locks'
import { loggingStandIns } from './standIns/logging'
import { mediaStandIns } from './standIns/media'
import { permissionsStandIn } from './standIns/permissions'
import { watchBrowserNetwork } from './standIns/phone'
import { pluginStandIns } from './standIns/plugins'
import { pushStandIns } from './standIns/push'
import { radioStandIns } from './standIns/radios'
import { servicesStandIn } from './standIns/services'
import { sharingStandIns } from './standIns/sharing'
import { recordPlayerStandIn } from './standIns/recordPlayer'
import { listenToSimulator } from './standIns/simulator'
import { listenToWidgetHost, widgetStandIns } from './standIns/widgets'

/** Replaces the phone's native modules in the browser and in tests. */
Object.assign(NativeModules, {
  FileModule: fileStandIn,
  LockModule: lockStandIn,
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
  ...companionStandIns,
  CustomCameraModule: cameraStandIn,
  RecordPlayerModule: recordPlayerStandIn,
  WebRTCModule: arrivalStandIn,
})

// Only a browser has it: tests have no simulator to listen to.
if (typeof EventSource !== 'undefined') {
  watchBrowserNetwork()
  watchBrowserScheme()
  listenToWidgetHost()
  listenToSimulator()
}
