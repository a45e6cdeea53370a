import { fileURLToPath } from 'node:url'
import { parseSync, type Plugin } from 'vite'

/** The module whose functions do at runtime what decorators say. */
const helper = fileURLToPath(new URL('../src/web/decorate.ts', import.meta.url)).replaceAll('\\', '/')

/** A part of the parsed source. */
interface Node {
  type: string
  start: number
  end: number
  [part: string]: any
}
/** Replaces the source from `start` to `end` by a text. */
type Edit = readonly [start: number, end: number, text: string]

function* findClasses(node: unknown): Generator<Node> {
  if (!node || typeof node !== 'object') return
  if ((node as Node).type === 'ClassDeclaration' || (node as Node).type === 'ClassExpression') yield node as Node
  for (const part of Object.values(node)) yield* findClasses(part)
}

/** Turns the decorated members of a class into plain fields that `decorate` sets up: `@observable accessor hue = 0`. */
function replaceInClass(source: string, { id, start, body }: Node): Edit[] {
  const members = (body.body as Node[]).filter(({ decorators }) => decorators?.length)
  if (!members.length) return []
  const name = id?.name ?? 'Self'
  const edits: Edit[] = []
  const parts: string[] = []
  let [last, fields, hasMethods] = ['', 0, false]
  for (const member of members) {
    const { decorators, key, value, type } = member
    if (decorators.length > 1 || member.static || member.computed || key.type !== 'Identifier' || member.kind === 'set')
      throw new Error(`scripts/decorators.ts doesn't know such a member: ${source.slice(member.start, key.end)}`)
    const [{ expression, end }] = decorators
    const decorator = source.slice(expression.start, expression.end)
    if (type === 'PropertyDefinition') {
      edits.push(
        [member.start, end, ''],
        [value.start, value.start, `$field(${decorator}, '${key.name}', this, `],
        [value.end, value.end, ')'],
      )
      continue
    }
    if (decorator !== last) parts.push((last = decorator))
    parts.push(`'${key.name}'`)
    if (type === 'AccessorProperty') {
      const begin = `#$${fields} = ${name}.#$(this, ${fields++}`
      if (value) edits.push([member.start, value.start, `${begin}, `], [value.end, value.end, ')'])
      else edits.push([member.start, member.end, `${begin});`])
    } else {
      hasMethods = true
      edits.push([member.start, end, ''])
    }
  }
  if (!id) edits.push([start, start + 'class'.length, `class ${name}`])
  if (!parts.length) return edits
  const first = `static #$ = $decorate(this, ${parts.join(', ')});${hasMethods ? ` #$$ = ${name}.#$(this);` : ''}`
  return [...edits, [body.start + 1, body.start + 1, first]]
}

/** Replaces the decorators of a file. All lines keep their numbers, so the source map is simple. */
function replaceDecorators(source: string, id: string) {
  const edits = [...findClasses(parseSync(id, source).program)].flatMap((node) => replaceInClass(source, node))
  if (!edits.length) return null
  let code = `import { decorate as $decorate, decorateField as $field } from ${JSON.stringify(helper)};`
  let at = 0
  for (const [start, end, text] of edits.sort(([a], [b]) => a - b)) {
    code += source.slice(at, start) + text + '\n'.repeat(source.slice(start, end).split('\n').length - 1)
    at = end
  }
  code += source.slice(at)
  return {
    code,
    map: { version: 3, sources: [id], names: [], mappings: `AAAA${';AACA'.repeat(code.split('\n').length - 1)}` },
  }
}

/**
 * Replaces decorators, which Vite 8 leaves as they are and browsers can't run yet. Other compilers write ten times as
 * much, which counts: most of what the app loads before its first card are classes with decorators.
 */
export const decorators = (): Plugin => ({
  name: 'decorators',
  enforce: 'pre',
  transform: { filter: { id: /\/src\/.*\.tsx?$/, code: /^\s+@\w/m }, handler: replaceDecorators },
})
