import { NativeModules } from 'react-native'

/** What the phone does natively, written in TypeScript for the browser and the tests. */
const standIns: Record<string, object> = {
  LaunchRateModule: { setModuleStemp: () => undefined },
}

Object.assign(NativeModules, standIns)
