import { createContext, type ReactNode, use, useId, useLayoutEffect } from 'react'

/** Of a sheet: takes what is to stand at its foot, and nothing once that has gone. */
export const FootContext = createContext<((owner: string, content?: ReactNode) => void) | undefined>(undefined)

/** Stands at the foot of the sheet around it, outside what scrolls there; elsewhere it stands where it is. */
export function AtFoot({ children }: { children: ReactNode }) {
  const place = use(FootContext)
  const owner = useId()
  useLayoutEffect(() => place?.(owner, children))
  useLayoutEffect(() => () => place?.(owner), [place, owner])
  return place ? null : children
}
