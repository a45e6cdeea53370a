import { useReducer } from 'react'

/** Returns a function that renders the component again, after it has changed an object that isn't observable. */
export const useRedraw = (): (() => void) => useReducer((count: number) => count + 1, 0)[1]
