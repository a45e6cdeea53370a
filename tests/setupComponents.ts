import { cleanup } from '@testing-library/react'
import { afterAll, afterEach } from 'vitest'
import { layers } from '../src/ui/overlays/layers'

afterEach(cleanup)
// The files of a thread share their modules: what one has left open above the screens is no business of the next.
afterAll(() => layers.clear())
