import type { ComponentProps } from 'react'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import { Page } from '../../../ui/page/Page'

/** Lights are seen in the dark, whatever scheme the app has. */
export const DarkPage = (props: ComponentProps<typeof Page>) => (
  <SchemeContext value="dark">
    <Page {...props} theme="dark" />
  </SchemeContext>
)
