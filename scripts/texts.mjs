import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'esbuild'

const entry = () => {
  const files = readdirSync('src', { recursive: true }).filter((file) => /(^|[\\/])texts\.ts$/.test(file))
  const tables = files.map(
    (file, index) => `export { default as table${index} } from './src/${file.replaceAll('\\', '/')}'`,
  )
  return ["export { shippedLanguages } from './src/core/config/languages'", ...tables].join('\n')
}

/** The files that the app reads its texts from, gathered from the tables of all folders: name → content. */
export async function getLanguageFiles() {
  const { outputFiles } = await build({
    stdin: { contents: entry(), resolveDir: '.', loader: 'ts' },
    bundle: true,
    format: 'esm',
    write: false,
  })
  const code = `data:text/javascript;base64,${Buffer.from(outputFiles[0].contents).toString('base64')}`
  const { shippedLanguages, ...tables } = await import(code)
  const rows = Object.values(tables).flatMap((table) => Object.entries(table))
  return Object.fromEntries(
    shippedLanguages.map((language, column) => [
      `locale_${language}.json`,
      JSON.stringify(Object.fromEntries(rows.map(([key, texts]) => [key, texts[column]]))),
    ]),
  )
}

export async function writeLanguageFiles(folder) {
  mkdirSync(folder, { recursive: true })
  for (const [name, content] of Object.entries(await getLanguageFiles())) writeFileSync(join(folder, name), content)
}
