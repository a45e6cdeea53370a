/** A piece of a sentence. Names are the user's own, from their home. */
export interface Piece {
  text: string
  isName?: true
}
const placeholder = /\$\{([^}]*)\}/g
const step = /[^.[\]]+/g

/** Reads the value at a path such as `device.name`; empty if there is none. */
function find(path: string, context: object): string {
  let found: unknown = context
  for (const name of path.trim().match(step) ?? []) {
    if (typeof found !== 'object' || found === null || !Object.hasOwn(found, name)) return ''
    found = (found as Record<string, unknown>)[name]
  }
  return typeof found === 'string' || typeof found === 'number' ? String(found) : ''
}

/** Puts names into a sentence: `${device.outlet[0].name}`. Paths are only looked up, never run as code. */
export function fill(sentence: string, context: object): Piece[] {
  const pieces: Piece[] = []
  let end = 0
  for (const match of sentence.matchAll(placeholder)) {
    pieces.push({ text: sentence.slice(end, match.index) }, { text: find(match[1]!, context), isName: true })
    end = match.index + match[0].length
  }
  return [...pieces, { text: sentence.slice(end) }].filter(({ text }) => text)
}

/** The parts of `Say <blue>Alexa</blue> first`: the tag is the colour of what it holds. A line without one stays whole. */
export function readWelcome(line: string): { text: string; color?: string }[] {
  const [start, end] = [line.indexOf('<'), line.indexOf('>')]
  const color = start >= 0 ? line.slice(start + 1, Math.max(end, start + 1)) : ''
  const close = color ? line.indexOf(`</${color}>`, end) : -1
  if (close < 0) return [{ text: line }]
  return [
    { text: line.slice(0, start) },
    { text: line.slice(end + 1, close), color },
    { text: line.slice(close + color.length + 3) },
  ].filter(({ text }) => text)
}
