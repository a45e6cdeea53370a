/** A character that may stand in an address. */
const addressCharacter = '[-+&@#/%?=~_|!:,.;A-Za-z0-9]'
const addressPattern = new RegExp(`https?://${addressCharacter}${addressCharacter}*[-+&@#/%=~_|A-Za-z0-9]`)

/** Cuts off punctuation after an address. A closing bracket stays if the address has an opening one. */
function cutPunctuation(link: string): string {
  const [start] = link.split(/[，。；：！？、（）《》【】“”"<>]/u) as [string]
  return start.replace(start.includes('(') ? /[.,;:!?']+$/ : /[.,;:!?')]+$/, '')
}

/** A part of a text: plain, or with a link. */
export interface Piece {
  text: string
  /** The address that a press opens. */
  link?: string
}

/** Splits a text into addresses and the text between them. */
export function findLinks(text: string): Piece[] {
  const pieces: Piece[] = []
  for (const word of text.split(/(\s+)/)) {
    const start = word.search(addressPattern)
    const last = pieces.at(-1)
    if (start >= 0) pieces.push({ text: word, link: cutPunctuation(word.slice(start)) })
    else if (last && !last.link) last.text += word
    else if (word) pieces.push({ text: word })
  }
  return pieces
}
