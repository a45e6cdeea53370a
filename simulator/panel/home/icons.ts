/** The icons of the home page, as SVG paths. */
const paths = {
  power: 'M12 3v8M6.4 6.6a8 8 0 1 0 11.2 0',
  plus: 'M12 5v14M5 12h14',
  minus: 'M6 12h12',
  up: 'M6 15l6-6 6 6',
  down: 'M6 9l6 6 6-6',
  stop: 'M8 8h8v8H8z',
  bulb: 'M9 18h6M10 21h4M12 3a6 6 0 0 0-4 10.5c.7.7 1 1.500 1 2.500h6c0-1 .3-1.800 1-2.500A6 6 0 0 0 12 3z',
  fan: 'M12 12c0-4-1-8 2-8s3 5-2 8zm0 0c4 0 8-1 8 2s-5 3-8-2zm0 0c0 4 1 8-2 8s-3-5 2-8zm0 0c-4 0-8 1-8-2s5-3 8 2z',
  play: 'M8 5l11 7-11 7z',
  air: 'M10 14.500V5a2 2 0 1 1 4 0v9.500a4 4 0 1 1-4 0z',
  door: 'M6 21V4h9v17M4 21h16M12 12v1',
  motion: 'M12 5a1.500 1.500 0 1 0 0-.1M9 21l2-6-2-3 3-4 3 3h3M12 14l3 3v4',
  refresh: 'M20 11a8 8 0 1 0-2 6M20 4v7h-7',
  curtain: 'M4 4h16M6 4v16M18 4v16M6 20c4-3 4-10 4-16M18 20c-4-3-4-10-4-16',
} as const
/**
 * Derived from the keys of `paths`, so a new entry there becomes a valid name at once, and a
 * misspelt name fails to compile.
 */
export type Icon = keyof typeof paths

/** Draws paths as a picture. */
function draw(viewBox: string, ...shapes: string[]): SVGSVGElement {
  const create = (name: 'svg' | 'path', attributes: Record<string, string>) => {
    // The namespace is needed: `document.createElement('svg')` would make an unknown HTML element
    // that shows no picture.
    const node = document.createElementNS('http://www.w3.org/2000/svg', name)
    for (const [key, value] of Object.entries(attributes)) node.setAttribute(key, value)
    return node
  }
  // Screen readers skip the picture, so a button that holds only an icon needs a label of its own.
  const svg = create('svg', { viewBox, 'aria-hidden': 'true' }) as SVGSVGElement
  // Later shapes are painted over earlier ones.
  svg.append(...shapes.map((d) => create('path', { d })))
  return svg
}
/**
 * Paths must keep to coordinates from 0 to 24, as the view box cuts off the rest. Each call makes
 * a new node, because a node can have only one place in the page.
 */
export const drawIcon = (name: Icon): SVGSVGElement => draw('0 0 24 24', paths[name])
/** Draws the app's logo. */
export const drawMark = (): SVGSVGElement =>
  draw('0 0 72 72', 'M36 8 4 36h8v26h48V36h8z', 'M30 42a6 6 0 0 1 12 0v20H30z')
