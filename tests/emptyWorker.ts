import type { Environment } from 'vitest/runtime'

/** Only says that what runs here is made for browsers: each test file gets a window of its own from `freshStart.ts`. */
export default {
  name: 'window',
  viteEnvironment: 'client',
  setup: () => ({ teardown: () => undefined }),
} satisfies Environment
