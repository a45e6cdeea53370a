import { Fragment, type ReactNode } from 'react'

/** A sentence with links or other elements in the places of its {{names}}. */
export const fillText = (text: string, parts: Readonly<Record<string, ReactNode>>): ReactNode[] =>
  text.split(/\{\{(\w+)\}\}/).map((piece, index) => <Fragment key={index}>{index % 2 ? parts[piece] : piece}</Fragment>)
