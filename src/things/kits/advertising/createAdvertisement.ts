import { QJ_BROAD_PROTOCOL } from '../../../connectivity/bluetooth/advertisingFrames'
import { CommonUtils } from '../../../core/util/CommonUtils'

/** What one advertisement says, and to which address. */
interface Frame {
  command: number
  address: readonly number[]
  params: readonly number[]
  serial: number
  type?: number
  companyId?: number
}

/** Creates the params of one Bluetooth advertisement, which `OperatorUtils` sends. */
export function createAdvertisement({ command, address, params, serial, type, companyId }: Frame) {
  const builder = Object.assign(new QJ_BROAD_PROTOCOL(), { commod: command, address, params })
  return {
    advertiseData: builder.getBytesWithManufacture(serial, type),
    companyId: companyId ?? builder.getManufactureID(),
    isProtocol: true,
  }
}

/** Creates the advertisement of a new command. By its serial number devices tell it from a repetition. */
export const createCall = (command: number, address: readonly number[], params: readonly number[]) =>
  createAdvertisement({ command, address, params, serial: Number.parseInt(CommonUtils.createSequence(), 16) })

const keyCommand = 16
/** Creates the advertisement that a small remote sends when a key is pressed. */
export const createKeyPress = (address: readonly number[], ...params: readonly number[]) =>
  createCall(keyCommand, address, params)

/** The command for a countdown. Its params are the minutes until the device goes on, and until it goes off. */
export const delayCommand = 25
