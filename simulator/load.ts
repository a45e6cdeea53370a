import { readdir } from 'node:fs/promises'

/** The default exports of a folder's files, so that a module joins in by adding its file. */
export async function load<T>(folder: 'cloud' | 'devices' | 'homes' | 'native'): Promise<T[]> {
  const files = await readdir(new URL(`./${folder}/`, import.meta.url))
  const names = files.filter((name) => name.endsWith('.ts') && !name.includes('.test.')).sort()
  const modules = await Promise.all(names.map((name) => import(new URL(`./${folder}/${name}`, import.meta.url).href)))
  return modules.map(({ default: value }) => value as T).filter(Boolean)
}
