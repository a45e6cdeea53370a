import { createContext, type ReactNode, use, useId, useLayoutEffect } from 'react'

/** Function of a sheet that shows content at its foot, or removes it. */
export const FootContext = createContext<((owner: string, content?: ReactNode) => void) | undefined>(undefined)

/** Puts its children at the foot of the surrounding sheet, where they don't scroll. Outside a sheet they stay in place. */
export function AtFoot({ children }: { children: ReactNode }) {
  const place = use(FootContext)
  const owner = useId()
  useLayoutEffect(() => place?.(owner, children))
  useLayoutEffect(() => () => place?.(owner), [place, owner])
  return place ? null : children
}
