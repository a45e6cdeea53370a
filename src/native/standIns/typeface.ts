const toDataUrl = (file: Blob): Promise<string> =>
  new Promise((done) => {
    const reader = new FileReader()
    reader.onload = () => done(String(reader.result))
    reader.readAsDataURL(file)
  })

const family = 'Inter'
const getFace = (): CSSFontFaceRule | undefined =>
  [...document.styleSheets]
    .flatMap((sheet) => [...sheet.cssRules])
    .find(
      (rule): rule is CSSFontFaceRule =>
        rule instanceof CSSFontFaceRule &&
        rule.style.getPropertyValue('font-family').replaceAll(/["']/g, '') === family,
    )

async function readTypeface(): Promise<string> {
  const address = getFace()
    ?.style.getPropertyValue('src')
    .match(/url\(["']?([^"')]+)/)?.[1]
  if (!address) return ''
  const file = await toDataUrl(await (await fetch(address)).blob())
  return `@font-face { font-family: ${family}; src: url(${file}) format('woff2'); font-weight: 100 900 }`
}

let known: Promise<string> | undefined
/** CSS with the app's font inside, for a page that may not load anything. Empty if the font can't be read. */
export const getTypeface = (): Promise<string> => (known ??= readTypeface().catch(() => ''))
