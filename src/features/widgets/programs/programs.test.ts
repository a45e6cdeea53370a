/*
 * Bundles the entry file of each widget kind in memory, and judges by esbuild's list of inputs
 * what it pulls in.
 */
import { build } from 'esbuild'
import { expect, it } from 'vitest'
import { widgetKinds } from '../core/kinds'

it.each(Object.keys(widgetKinds))('the program for %s widgets has no code of screens or devices', async (kind) => {
  const { metafile } = await build({
    entryPoints: [`widget.${kind}.js`],
    bundle: true,
    write: false,
    metafile: true,
    packages: 'external',
    logLevel: 'silent',
  })
  const files = Object.keys(metafile.inputs)
  expect(files).toContain(`src/features/widgets/programs/${kind}.ts`)
  // The lookahead spares `features/widgets/core` and `features/widgets/programs`; a file of
  // `features/widgets/app` would fail the test.
  expect(
    files.filter((file) => /^src\/(ui|things|families|start|features\/(?!widgets\/(core|programs)))/.test(file)),
  ).toEqual([])
})
