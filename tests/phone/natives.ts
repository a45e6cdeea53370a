import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const { parseSync } = createRequire(import.meta.url)('@babel/core') // it has no types

/** How an operation of a native module is called. */
interface Operation {
  /** How many arguments it takes. Those that only one system uses are optional. */
  minArguments: number
  maxArguments: number
  /** The type that it returns: "TSVoidKeyword", "Promise" or another. */
  answer: string
}
type Module = Record<string, Operation>

const folder = 'src/native'
const options = {
  configFile: false,
  babelrc: false,
  plugins: [['@babel/plugin-transform-typescript', { allowDeclareFields: true }]],
}

/** Reads an operation from its declaration in the parsed code. */
function readOperation({ key, parameters, typeAnnotation: { typeAnnotation: answer } }: any): [string, Operation] {
  const isRest = parameters.at(-1)?.type === 'RestElement'
  return [
    key.name,
    {
      minArguments: isRest ? 0 : parameters.filter(({ optional }: any) => !optional).length,
      maxArguments: isRest ? Infinity : parameters.length,
      answer: answer.typeName?.name ?? answer.type,
    },
  ]
}

/** Reads the app's own native modules, as its code declares them. */
export function readNatives(): Map<string, Module> {
  const interfaces = new Map<string, any>()
  const names: string[][] = []
  for (const file of readdirSync(folder).filter((name) => /^\w+\.ts$/.test(name))) {
    const text = readFileSync(`${folder}/${file}`, 'utf8')
    const { body } = parseSync(text, { ...options, filename: file }).program
    for (const { declaration, ...statement } of body) {
      const { type, id } = declaration ?? statement
      if (type === 'TSInterfaceDeclaration') interfaces.set(id.name, declaration ?? statement)
    }
    names.push(...[...text.matchAll(/nativeModule<(\w+)>\('(\w+)'\)/g)].map(([, type, name]) => [type!, name!]))
  }
  const readOperations = (type: string): [string, Operation][] => {
    const { extends: bases, body } = interfaces.get(type) ?? { body: { body: [] } }
    const own = body.body.filter((member: any) => member.type === 'TSMethodSignature')
    return [...(bases ?? []).flatMap((base: any) => readOperations(base.expression.name)), ...own.map(readOperation)]
  }
  return new Map(names.map(([type, name]) => [name!, Object.fromEntries(readOperations(type!))]))
}
