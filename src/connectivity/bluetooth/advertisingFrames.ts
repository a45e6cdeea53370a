import { bluetoothSettings } from '../../core/config/bluetooth'
import { CommonUtils } from '../../core/util/CommonUtils'

const { advertisingPreamble, advertisingTable } = bluetoothSettings

/** CRC-16 with the polynomial 0x1021 and the receivers' own start value. */
export function createCrcKey(bytes: readonly number[]): number {
  let crc = 0x5555
  for (const byte of bytes) {
    crc ^= byte << 8
    for (let bit = 0; bit < 8; bit++) crc = ((crc << 1) ^ (crc & 0x8000 ? 0x1021 : 0)) & 0xffff
  }
  return crc
}

/** Adds zeros up to this length. Throws if the bytes are too many. */
function fill(bytes: readonly number[], length: number): number[] {
  if (bytes.length > length) throw new Error(`${bytes.length} bytes don't fit into ${length}`)
  return [...bytes, ...Array<number>(length - bytes.length).fill(0)]
}

/** Builds a frame: preamble, scrambled body with the random byte that scrambles it, and checksum of the plain body. */
function createFrame(createBody: (random: number) => number[], [from, to]: readonly [number, number]): number[] {
  const random = Math.floor(Math.random() * 255)
  const body = createBody(random)
  const crc = createCrcKey(body)
  const scramble = (byte: number, index: number) =>
    (index >= from && index <= to ? byte ^ random : byte) ^ advertisingTable[index]!
  return [...advertisingPreamble, ...body.map(scramble), crc & 0xff, crc >> 8]
}

interface Encoder {
  /** The 24 bytes to advertise. */
  getBytesWithManufacture(counter: number): number[]
  getManufactureID(): number
}

/** A command for one receiver, named by its address. */
class CommandEncoder implements Encoder {
  // The first bytes of each frame. Receivers of other kinds need other values.
  type = 5
  version = 0x81
  group = 0
  address: readonly number[] = [0x11, 0x22, 0x33, 0x44]
  /** The number of the command. */
  commod = 0
  /** The command's values, at most six. */
  params: readonly number[] = []

  getManufactureID(): number {
    return 0xffff
  }
  getBytesWithManufacture(counter: number, type = this.type): number[] {
    return this._createBytes(counter, type)
  }
  _createBytes(counter: number, type = this.type): number[] {
    const { version, group, address, commod, params } = this
    const head = [type, version, counter & 0xff, ...fill(address, 4), group, commod]
    return createFrame((random) => [...head, ...fill(params, 6), random], [7, 14])
  }
}

/** Like `CommandEncoder`, for lights. */
export class QJ_BROAD_PROTOCOL extends CommandEncoder {
  override version = 3
  override group = 1
  override getManufactureID(): number {
    return 0x00ff
  }
}

/** A frame with a payload in the receiver's own format. */
class UNVARNISHED_BROAD_PROTOCOL implements Encoder {
  protocolId: readonly number[] = [2, 0]
  payload: readonly number[] = []

  getManufactureID(): number {
    return 0xffff
  }
  getBytesWithManufacture(_counter?: number): number[] {
    return this._createBytes()
  }
  _createBytes(): number[] {
    return createFrame((random) => [random, ...fill(this.protocolId, 2), ...fill(this.payload, 13)], [1, 15])
  }
}

interface RemoteCommand {
  /** Two bytes that name the format of the payload. */
  protocolId?: readonly number[]
  /** The receiver's address: eight hexadecimal digits. */
  addrString: string
  /** Always 1 in this app. */
  controlType?: number
  cmd: number
  para1: number
  para2?: number
  /** Further values, for commands that need more than two. */
  reserved?: readonly number[]
}

/** Encodes one key of a Bluetooth remote. */
export class BleRemoteAdvertProtocol extends UNVARNISHED_BROAD_PROTOCOL {
  setParam({ protocolId = [2, 0], addrString, controlType = 1, cmd, para1, para2 = 0, reserved = [] }: RemoteCommand) {
    this.protocolId = protocolId
    const address = fill(CommonUtils.getAddr(addrString), 4)
    this.payload = [...address, controlType, cmd, para1, para2, ...fill(reserved, 5)]
  }
}

let sent = 0
const maxCounter = 255
/** The next bytes to advertise, with a running counter. */
const getNextBytes = (encoder: Encoder): number[] => encoder.getBytesWithManufacture(sent++ % maxCounter)

/** The encoders of commands, and functions that create the bytes to advertise with them. */
export const BroadProtocols = {
  /** The plain encoder, in spite of the name: the class `QJ_BROAD_PROTOCOL` above is its variant for lights. */
  QJ_BROAD_PROTOCOL: CommandEncoder,
  UNVARNISHED_BROAD_PROTOCOL,
  /** The bytes to advertise, after the manufacturer id (high byte first). */
  GetSendData(encoder: Encoder): number[] {
    const id = encoder.getManufactureID()
    return [id >> 8, id & 0xff, ...getNextBytes(encoder)]
  },
  /** The bytes to advertise and the manufacturer id, separately. */
  GetSendDataAndID: (encoder: Encoder): { data: number[]; id: number } => ({
    data: getNextBytes(encoder),
    id: encoder.getManufactureID(),
  }),
}
