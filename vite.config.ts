import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import type { Connect, Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { decorators } from './scripts/decorators.ts'
import { getLanguageFiles } from './scripts/texts.mjs'
import { patience } from './tests/journeys/traffic.ts'

/** `/` shows the phone on a desk, beside the simulator's panel; every other path is the app alone. */
const desk = (): Plugin => {
  const addRedirect = ({ middlewares }: { middlewares: Connect.Server }) =>
    void middlewares.use((request, _response, next) => {
      if (request.url === '/') request.url = '/simulator/panel/index.html'
      next()
    })
  return { name: 'desk', configureServer: addRedirect, configurePreviewServer: addRedirect }
}

/** The language files, made from the tables of all folders; a change of one shows at once. */
const translation = (): Plugin => ({
  name: 'translation',
  configureServer: ({ middlewares }) =>
    void middlewares.use('/translation', (request, response, next) => {
      const send = (files: Record<string, string>) => {
        const content = files[request.url!.slice(1)]
        if (content) response.setHeader('Content-Type', 'application/json').end(content)
        else next()
      }
      getLanguageFiles().then(send).catch(next)
    }),
  handleHotUpdate: ({ file, server }) => void (file.endsWith('/texts.ts') && server.ws.send({ type: 'full-reload' })),
  async generateBundle() {
    for (const [name, source] of Object.entries(await getLanguageFiles()))
      this.emitFile({ type: 'asset', fileName: `translation/${name}`, source })
  },
})

/** Libraries that are bundled once for the component tests, which otherwise load hundreds of modules per test file. */
const testDeps = [
  '@react-navigation/native',
  '@react-navigation/stack',
  '@testing-library/react',
  'mobx',
  'mobx-react-lite',
  'react',
  'react-dom',
  'react/jsx-dev-runtime',
  'react-native-gesture-handler',
  'react-native-safe-area-context',
  'react-native-svg',
  'react-native-web',
]

/** Matches the bundled libraries. Each test file loads them anew, as they have a state that tests change. */
const bundled = /\/vitest\/\w+\/deps\//

/**
 * Bundles React for the component tests, too. Vitest leaves it out, and one React for all files would stay in the middle
 * of a test that hangs.
 */
const bundleReact = (): Plugin => ({
  name: 'bundle-react',
  configResolved({ environments }) {
    for (const { optimizeDeps } of Object.values(environments)) {
      if (!optimizeDeps.include?.includes('react-dom')) continue
      optimizeDeps.exclude = optimizeDeps.exclude?.filter((name) => !name.startsWith('react'))
      optimizeDeps.include = [...new Set([...optimizeDeps.include, ...testDeps])]
    }
  },
})

const extensions = ['.web.tsx', '.web.ts', '.web.jsx', '.web.js', '.mjs', '.js', '.tsx', '.ts', '.jsx', '.json']

/** How libraries are bundled ahead of the app: their web files first, their images inside. */
const libraries = {
  extensions: ['.png'],
  rolldownOptions: { resolve: { extensions }, moduleTypes: { '.png': 'dataurl' as const } },
}

const pages = ['index.html', 'simulator/panel/index.html']

/**
 * What belongs together comes in one file, with all that it imports: left alone, the bundler makes hundreds of small ones,
 * and a browser far from the server waits for each of them.
 */
const groups = [
  {
    name: 'ground',
    test: /\/node_modules\/(react|react-dom|scheduler|react-native-web|mobx|mobx-react-lite)\//,
    priority: 4,
  },
  {
    name: 'start',
    test: /\/src\/(native\/installStandIns|start\/entry|features\/homes\/HomePageScreen)\.tsx?$/,
    priority: 3,
  },
  { name: 'common', minShareCount: 8, priority: 2 },
  {
    name: (id: string) => /\/families\/(\w+)\/templates\.ts$/.exec(id)?.[1] ?? null,
    debugName: 'families',
    priority: 1,
  },
  // the home needs those of all types, but only after its first cards
  { name: 'scenes', test: /\/src\/families\/.*\/scenes\.tsx?$/ },
]

// The tests expect times in UTC, on any computer. Those about other zones set their own.
if (process.env.VITEST) process.env.TZ = 'UTC'

export default defineConfig(({ mode }) => ({
  plugins: [desk(), translation(), decorators(), react()],
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: fileURLToPath(new URL('./src/web/react-native.ts', import.meta.url)) },
    ],
    extensions,
    mainFields: ['browser', 'module', 'main'], // Vitest would take the CommonJS files, whose default exports it loses
  },
  define: { __DEV__: JSON.stringify(mode !== 'production'), global: 'globalThis' },
  optimizeDeps: { ...libraries, entries: pages },
  test: {
    pool: 'threads',
    // a busy machine takes its time
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 15_000 } }, // as long as `vi.waitFor` in `freshStart.ts`
    server: { deps: { inline: ['lucide-react-native', bundled] } },
    projects: [
      {
        extends: true,
        test: {
          name: 'logic',
          include: ['{src,simulator,tests}/**/*.test.ts'],
          exclude: ['tests/journeys/**'],
          environment: 'node',
          isolate: false, // `freshStart.ts` parts the files
          setupFiles: ['tests/freshStart.ts', 'tests/setup.ts'],
          testTimeout: 20_000, // nothing is drawn here: what takes longer waits for itself
        },
      },
      {
        extends: true,
        plugins: [bundleReact()],
        test: {
          name: 'components',
          include: ['{src,tests}/**/*.test.tsx'],
          environment: './tests/emptyWorker.ts',
          isolate: false,
          setupFiles: ['tests/freshStart.ts', 'tests/setup.ts', 'tests/setupComponents.ts'],
          deps: { optimizer: { client: { enabled: true, include: testDeps, ...libraries } } },
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          globalSetup: 'tests/journeys/build.ts',
          include: ['tests/journeys/**/*.test.ts'],
          environment: 'node',
          isolate: false, // the files of a worker share its browser
          setupFiles: ['tests/freshStart.ts'],
          testTimeout: 240_000, // beside other work each wait is longer
          expect: { poll: { timeout: patience } }, // as long as a press waits for its button
        },
      },
    ],
  },
  build: {
    chunkSizeWarningLimit: 2000,
    rolldownOptions: { input: pages, output: { codeSplitting: { groups } } },
  },
}))
