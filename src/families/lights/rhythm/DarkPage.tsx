import type { ComponentProps } from 'react'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import { Page } from '../../../ui/page/Page'

/** A page that is always dark, so that the lights' colours are easy to see. */
export const DarkPage = (props: ComponentProps<typeof Page>) => (
  <SchemeContext value="dark">
    <Page {...props} theme="dark" />
  </SchemeContext>
)
