import { cleanup, configure } from '@testing-library/react'
import * as React from 'react'
import { afterEach } from 'vitest'

// a busy machine takes its time
configure({ asyncUtilTimeout: 15_000, defaultHidden: false })
afterEach(cleanup)

// For its warnings, React records where each element was made, until there are too many in a second. This pretends that there
// are, which saves up to a tenth of the time. If an upgrade renames the field, the tests only get slower.
const reactInternals = (React as unknown as Record<string, object>)[
  '__CLIENT_INTERNALS_DO_NOT_USE_OR_WARN_USERS_THEY_CANNOT_UPGRADE'
]
if (reactInternals)
  Object.defineProperty(reactInternals, 'recentlyCreatedOwnerStacks', { get: () => Infinity, set() {} })
