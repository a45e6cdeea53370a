import { readdirSync, readFileSync, rmSync } from 'node:fs'
import { basename, dirname } from 'node:path'
import type { Browser } from 'playwright-core'

/** The pictures of one page, one below the other. */
export interface Column {
  name: string
  /** Files, from above; one that isn't there leaves a gap. */
  pictures: string[]
}

/** The picture as HTML, or a gap if there is no such file. */
const readPicture = (path: string): string => {
  try {
    return `<img src="data:image/png;base64,${readFileSync(path, 'base64')}">`
  } catch {
    return '<i></i>'
  }
}

/** Writes pictures side by side into as many files as they need: `path-1.png`, … */
export async function writeSheets(
  browser: Browser,
  path: string,
  columns: Column[],
  { perSheet = 6, width = 280 } = {},
): Promise<void> {
  const page = await browser.newPage({ viewport: { width: perSheet * (width + 10) + 10, height: 100 } })
  const isOld = (name: string) => /^(.+?)(-\d+)?\.png$/.exec(name)?.[1] === basename(path)
  for (const name of readdirSync(dirname(path)).filter(isOld)) rmSync(`${dirname(path)}/${name}`)
  const parts = Math.ceil(columns.length / perSheet)
  for (let part = 0; part < parts; part++) {
    const figures = columns
      .slice(part * perSheet, (part + 1) * perSheet)
      .map(({ name, pictures }) => `<div><b>${name}</b>${pictures.map(readPicture).join('')}</div>`)
    await page.setContent(`<style>
      body { display: flex; gap: 10px; margin: 10px; background: #8a8f8d; font: 12px sans-serif; color: white }
      div { width: ${width}px } b { display: block; height: 16px; overflow: hidden; white-space: nowrap }
      img, i { display: block; width: 100%; aspect-ratio: 390 / 844; margin-bottom: 8px; object-fit: cover; object-position: top }
    </style>${figures.join('')}`)
    const file = `${path}${parts > 1 ? `-${part + 1}` : ''}.png`
    await page.screenshot({ path: file, fullPage: true })
    console.log(file)
  }
  await page.close()
}
