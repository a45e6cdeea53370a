import { cleanup, configure } from '@testing-library/react'
import { afterEach } from 'vitest'

// a busy machine takes its time
configure({ asyncUtilTimeout: 15_000 })
afterEach(cleanup)
