import { isRecord, toRecord, toText } from '../../../../core/util/outside'
import { paramsOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { Thing } from '../../../../things/model/Thing'
import { stateOf } from '../../../../things/protocol/stateOf'
import { MIRAVO_PRO_PROTOCOL } from '../protocol'

/** A web page that the panel can open. */
export interface Website {
  id: string
  name: string
  url: string
}
export const maxWebsites = 10

/** Reads an entry. One that can't be read is returned unchanged; `getReadable` leaves it out. */
function readWebsite(one: unknown): Website {
  const { id, name, url, ...more } = toRecord(one)
  return toText(id) ? { ...more, id: toText(id), name: toText(name), url: toText(url) } : (one as Website)
}
/** The web pages that a panel offers. Entries that can't be read stay where they are. */
export const websitesOf = (panel: Thing): Stored<readonly Website[]> =>
  paramsOf<readonly Website[]>(
    panel,
    ['websites'],
    (thing) => (stateOf(thing, MIRAVO_PRO_PROTOCOL)?.websites ?? []).map(readWebsite),
    (next) => ({ websites: next }),
    {
      check: (next, fresh) => (next.length > maxWebsites && next.length > fresh.length ? 'WEBPAGES_FULL' : undefined),
    },
  )
/** Leaves out entries that can't be read. */
export const getReadable = (websites: readonly Website[]): Website[] =>
  websites.filter((one) => isRecord(one) && one.id)

/** An address that the panel can open; undefined if the text isn't one. */
export function readAddress(text: string): string | undefined {
  const typed = text.trim()
  const isWhole = /^[a-z][a-z\d+.-]*:\/\//i.test(typed)
  const address = isWhole ? typed.replace(/^[^:]+/, (scheme) => scheme.toLowerCase()) : `https://${typed}`
  try {
    const { protocol, hostname } = new URL(address)
    const isWeb = protocol === 'http:' || protocol === 'https:'
    // Without a scheme the typed host needs a dot; `hostname` always has one for numbers, as "123" is read as "0.0.0.123".
    // With a scheme it may lack it, like the name of a server at home.
    const hasDot = /^[^/?#]*\./.test(typed)
    return isWeb && hostname && (isWhole || hasDot) && !/\s/.test(typed) ? address : undefined
  } catch {
    return undefined
  }
}
