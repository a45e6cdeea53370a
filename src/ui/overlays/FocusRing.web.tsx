import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** Shows where the keyboard is, on every control alike. */
export function FocusRing() {
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  return (
    <style>
      {`:focus-visible { outline: 2px solid ${highLightTextColor}; outline-offset: 2px }
      [tabindex="-1"]:focus-visible, input:focus-visible, textarea:focus-visible { outline: none }`}
    </style>
  )
}
