import { bytesToUtf8 } from '../../core/util/crypto'

class Decoder {
  decode = bytesToUtf8
}
// The certificate library wants one the moment it loads, and some phones have none.
globalThis.TextDecoder ??= Decoder as unknown as typeof TextDecoder
