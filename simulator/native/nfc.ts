import type { NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { World } from '../world/World'

/** What the app wants to write on a tag, and functions that report the outcome to it. */
interface Writer {
  content: string
  done(): void
  fail(error: Error): void
}
/** The present attempt to write a tag, and the text on the last written one: at first that of a demo scene. */
interface Tags {
  writer?: Writer
  written: string
}
const getTags = ofWorld((): Tags => ({ written: 'qxnfc_tag-1' }))
/** Ends the writing without a tag. */
const cancelWriting = (own: Tags): void => {
  own.writer?.fail(new Error('nobody held a tag to the phone'))
  own.writer = undefined
}

/** Commands of the panel: holds a new tag or the written one to the phone, or takes none. */
export const holdTag = {
  /** Lets the phone write on a new tag. Returns whether it had something to write. */
  new(world: World): boolean {
    const own = getTags(world)
    const { writer } = own
    if (writer) own.written = writer.content
    writer?.done()
    own.writer = undefined
    return Boolean(writer)
  },
  /** Ends the phone's attempt to write, as if no tag had come near. */
  none: (world: World): void => cancelWriting(getTags(world)),
  /** Lets the phone read the tag that was written last. */
  written: (world: World, host?: string): void =>
    world.tell('native', {
      event: 'ASYNC_SCHEME_DATA_URL',
      payload: { schemeUrl: '', readNfcResult: getTags(world).written },
      host,
    }),
}

Object.assign(panelCommands, {
  tag: (world: World, { tag, host }: { tag: keyof typeof holdTag; host?: string }) => holdTag[tag](world, host),
})

/** The simulated phone's module for NFC tags. */
const nfc: NativeFile = {
  NfcUtils: {
    writeTag: ({ world, args: [content] }) => {
      const own = getTags(world)
      cancelWriting(own)
      return new Promise<void>((done, fail) => (own.writer = { content, done, fail }))
    },
    stopWriting: ({ world }) => cancelWriting(getTags(world)),
  },
}

export default nfc
