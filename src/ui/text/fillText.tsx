import { Fragment, type ReactNode } from 'react'

/** Replaces each {{name}} in a sentence by an element, such as a link. */
export const fillText = (text: string, parts: Readonly<Record<string, ReactNode>>): ReactNode[] =>
  text.split(/\{\{(\w+)\}\}/).map((piece, index) => <Fragment key={index}>{index % 2 ? parts[piece] : piece}</Fragment>)
