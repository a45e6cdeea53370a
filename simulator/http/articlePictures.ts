/**
 * Holds hand-drawn SVG pictures as finished strings, keyed by the file name under which they are
 * asked for. `createSvg` gives each drawing the same root: a canvas of 390 by 160 that fills its
 * box and is cropped, not squeezed, when the box has another shape, so what matters belongs near
 * the middle. The strings are built once, when the module loads. `content.ts` merges the record
 * with the news banner and looks names up for `/content/picture/`, so a key has to match the end
 * of an article's `image` path; a name without an entry gets a drawn logo instead of an error.
 */
const createSvg = (body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 390 160" preserveAspectRatio="xMidYMid slice">${body}</svg>`

/** Pictures above the content service's articles, by the name of the page. */
export const articlePictures: Record<string, string> = {
  // A reading lamp beside an armchair, the rest of the room in the dark
  'evening.svg':
    createSvg(`<defs><linearGradient id="w" x2="0" y2="1"><stop stop-color="#1c2f3f"/><stop offset="1" stop-color="#35505c"/></linearGradient>
<radialGradient id="g"><stop stop-color="#ffdf9c" stop-opacity=".85"/><stop offset="1" stop-color="#ffdf9c" stop-opacity="0"/></radialGradient></defs>
<path fill="url(#w)" d="M0 0h390v160H0z"/><path fill="#22343f" d="M0 132h390v28H0z"/>
<path fill="#101e29" d="M46 24h70v62H46z"/><circle cx="92" cy="46" r="9" fill="#f7ecd2"/><path stroke="#2d4656" stroke-width="4" d="M81 24v62M46 55h70"/>
<circle cx="252" cy="62" r="92" fill="url(#g)"/><path stroke="#d9b273" stroke-width="4" d="M252 60v76M238 136h28"/>
<path fill="#ffe7b3" d="M236 36h32l12 28h-56z"/>
<path fill="#b0604a" d="M296 78c0-9 7-15 15-15h32c9 0 15 6 15 15v30h-62z"/><path fill="#8f4a38" d="M288 98h12v14h54V98h12v34h-78z"/>`),
  // A meter between the sun and a house
  'energy.svg':
    createSvg(`<defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#bfe0d6"/><stop offset="1" stop-color="#fdebc8"/></linearGradient></defs>
<path fill="url(#s)" d="M0 0h390v160H0z"/><circle cx="72" cy="52" r="24" fill="#ffcd6c"/>
<path fill="#94c4b4" d="M0 120c80-30 170-24 240-6s110 6 150-8v54H0z"/><path fill="#72b09d" d="M0 138c90-16 250-14 390 0v22H0z"/>
<path fill="#fff" d="M264 132V86l36-26 36 26v46z"/><path fill="#0c7761" d="M256 90l44-33 44 33-6 7-38-28-38 28z"/><path fill="#ffcd6c" d="M292 100h17v32h-17z"/>
<circle cx="184" cy="78" r="31" fill="#fff"/><path d="M163 88a23 23 0 1 1 42 0" fill="none" stroke="#0c7761" stroke-width="6" stroke-linecap="round"/>
<path d="M184 82l11-13" stroke="#c2362b" stroke-width="4" stroke-linecap="round"/><path d="M100 62c26 14 38 16 52 16M216 80c14 2 24 8 40 16" fill="none" stroke="#0c7761" stroke-width="2" stroke-dasharray="1 7" stroke-linecap="round"/>`),
}
