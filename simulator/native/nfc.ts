import type { NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { World } from '../world/World'

interface Writer {
  content: string
  done(): void
  fail(error: Error): void
}
/** The tag that the app wants to write, and the last written one; at first the one of a demo scene. */
interface Tags {
  writer?: Writer
  written: string
}
const getTags = ofWorld((): Tags => ({ written: 'qxnfc_tag-1' }))
/** Ends the writing without a tag. */
const turnAway = (own: Tags): void => {
  own.writer?.fail(new Error('nobody held a tag to the phone'))
  own.writer = undefined
}

/** The panel's side: a new tag or the written one is held to the phone, or the user turns away. */
export const holdTag = {
  /** Whether the phone had something to write. */
  new(world: World): boolean {
    const own = getTags(world)
    const { writer } = own
    if (writer) own.written = writer.content
    writer?.done()
    own.writer = undefined
    return Boolean(writer)
  },
  none: (world: World): void => turnAway(getTags(world)),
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

const nfc: NativeFile = {
  NfcUtils: {
    writeTag: ({ world, args: [content] }) => {
      const own = getTags(world)
      turnAway(own)
      return new Promise<void>((done, fail) => (own.writer = { content, done, fail }))
    },
    stopWriting: ({ world }) => turnAway(getTags(world)),
  },
}

export default nfc
