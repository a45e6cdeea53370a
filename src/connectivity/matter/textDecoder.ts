import { bytesToUtf8 } from '../../core/util/crypto'

/** Replaces `TextDecoder` on phones that lack it. Reads UTF-8 only. */
class Decoder {
  decode = bytesToUtf8
}
// The certificate library needs a TextDecoder when it loads. Some phones don't have one.
globalThis.TextDecoder ??= Decoder as unknown as typeof TextDecoder
