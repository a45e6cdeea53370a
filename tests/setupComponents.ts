import { cleanup, configure } from '@testing-library/react'
import * as React from 'react'
import { afterEach } from 'vitest'

// a busy machine takes its time
configure({ asyncUtilTimeout: 15_000 })
afterEach(cleanup)

// React notes for each element where it was made, only to add it to warnings, until there were too many in a second. Told that
// there were, it does up to a tenth less here. Where an upgrade has renamed this, the tests are slower, and right.
const inside = (React as unknown as Record<string, object>)[
  '__CLIENT_INTERNALS_DO_NOT_USE_OR_WARN_USERS_THEY_CANNOT_UPGRADE'
]
if (inside) Object.defineProperty(inside, 'recentlyCreatedOwnerStacks', { get: () => Infinity, set() {} })
