import { build } from 'esbuild'
import { expect, it } from 'vitest'

it.each(['device', 'remote', 'scene', 'status'])(
  'the program for %s widgets carries no screens and no things',
  async (kind) => {
    const { metafile } = await build({
      entryPoints: [`src/features/widgets/programs/${kind}.ts`],
      bundle: true,
      write: false,
      metafile: true,
      packages: 'external',
      logLevel: 'silent',
    })
    const files = Object.keys(metafile.inputs)
    expect(files).toContain('src/features/widgets/core/WidgetStore.ts')
    expect(
      files.filter((file) => /^src\/(ui|things|families|start|features\/(?!widgets\/(core|programs)))/.test(file)),
    ).toEqual([])
  },
)
