import type { Environment } from 'vitest/runtime'

/** An environment in which modules load as in a browser. `freshStart.ts` gives each test file a window of its own. */
export default {
  name: 'window',
  viteEnvironment: 'client',
  setup: () => ({ teardown: () => undefined }),
} satisfies Environment
