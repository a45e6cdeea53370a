import { readdir } from 'node:fs/promises'

/** Imports all files of a folder and returns their default exports. */
export async function load<T>(folder: 'cloud' | 'devices' | 'homes' | 'native'): Promise<T[]> {
  const files = await readdir(new URL(`./${folder}/`, import.meta.url))
  const names = files.filter((name) => name.endsWith('.ts') && !name.includes('.test.')).sort()
  const modules = await Promise.all(names.map((name) => import(new URL(`./${folder}/${name}`, import.meta.url).href)))
  return modules.map(({ default: value }) => value as T).filter(Boolean)
}
