import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

/** Routes that open by their name alone, as the types of their params say. */
export function readPlainRoutes(): string[] {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.ts'))
  const blocks = files.flatMap((name) =>
    [...readFileSync(join('src', name), 'utf8').matchAll(/^ {2}interface Routes \{$(.*?)^ {2}\}$/gms)].map(
      ([, block]) => block!,
    ),
  )
  const entries = blocks.flatMap((block) => [...block.matchAll(/^ {4}(\w+):(.*?)(?=^ {4}\w|(?![^]))/gms)])
  return entries.filter(([, , type]) => /\bundefined\s*(\/\*.*|\/\/.*)?$/s.test(type!)).map(([, name]) => name!)
}
