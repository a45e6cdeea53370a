/*
 * Compares the source tree with what the app registers. Module files are matched with the list of
 * modules, and the name of each route is searched as a quoted word in the text of the sources.
 * That search knows nothing of navigation: any string that equals the name counts as a mention.
 * The last test loads the pages behind the names used from outside.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { Module } from '../src/core/module'
import { getRoutes, registerModules } from '../src/core/registry'
import { modules } from '../src/start/modules'
import otherNames from '../src/start/otherNames'

// Has to come before the tests, as `getRoutes` reads what was registered.
registerModules(modules)

const files = import.meta.glob<Module>('../src/**/module.ts', { eager: true, import: 'default' })

test('the app contains every module', () => {
  // Compares the module objects themselves, so a copy wouldn't count. `core/module.ts` fits the
  // pattern as well, but it is where the type comes from.
  const isLeftOut = ([file, module]: [string, Module]) => !file.endsWith('core/module.ts') && !modules.includes(module)
  expect(
    Object.entries(files)
      .filter(isLeftOut)
      .map(([file]) => file),
  ).toEqual([])
})

/** Pages that only the service's web pages, its messages or plug-ins open. */
const onlyFromOutside = [
  ...Object.keys(otherNames.screens!),
  'ActionChooseOneScreen',
  'ActionChooseScreen',
  'OperationListScreen',
  'OutletChooseScreen',
  'DurationTypeChooseScreen',
  'TimePickerScreen',
  'WeekPickerScreen',
  'SceneValuePickerScreen',
  'ScrollPickerScreen',
  // Second names of pages that the app opens by another one.
  'SingleChannelAlias_DetailScreen',
  'MultipleChannelAlias_DetailScreen',
  'AutoUpdateSingleChannel_DetailScreen',
  'IotCameraApPairingScreen',
  'IotCameraPairTypeScreen',
  'MultiInchingOpenScreen',
]

/** The app's code without the types of the pages' params. */
const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((name) => /\.tsx?$/.test(name) && !/\.test\.|shots\.ts/.test(name))
  .map((name) => readFileSync(join('src', name), 'utf8').replace(/\w+<'\w+'>|Routes\['\w+'\]/g, ''))
  .join('\n')
/**
 * A name put together from pieces isn't found, only a whole word between quotes.
 */
const mentioned = new Set(Array.from(sources.matchAll(/['"`](\w+)['"`]/g), ([, word]) => word!))

test('every page is opened from somewhere in the app', () => {
  const lonely = [...getRoutes().keys()].filter((name) => !mentioned.has(name))
  expect(lonely.filter((name) => !onlyFromOutside.includes(name))).toEqual([])
})

test('pages that are opened under another name from outside exist', async () => {
  for (const [name, load] of Object.entries(otherNames.screens!)) expect((await load()).default, name).toBeTruthy()
}, 120_000) // many pages are loaded for it
