import { useEffect } from 'react'
import { startBehind } from '../../core/launch/firstPage'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

const reach = 4 // width of the ring and its gap, in pixels

/** Whether a scrolling or clipping parent would cut the ring off. */
function isClipped(control: Element): boolean {
  const { left, right, top, bottom } = control.getBoundingClientRect()
  for (let box = control.parentElement; box; box = box.parentElement) {
    const { overflow, contentVisibility } = getComputedStyle(box)
    if (overflow === 'visible' && contentVisibility !== 'auto') continue
    const edge = box.getBoundingClientRect()
    const fits = [left - edge.left, edge.right - right, top - edge.top, edge.bottom - bottom]
    if (fits.some((room) => room < reach)) return true
  }
  return false
}

/** Draws the ring inside a control if it would be cut off outside. */
const placeRing = ({ target }: FocusEvent) => {
  const control = target as Element
  if (control.matches(':focus-visible')) control.toggleAttribute('data-ring-inside', isClipped(control))
}

/** Draws the same ring around every control that has the keyboard focus. */
export function FocusRing() {
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  useEffect(() => {
    document.addEventListener('focusin', placeRing)
    return () => document.removeEventListener('focusin', placeRing)
  }, [])
  useEffect(() => startBehind(async () => (await import('./returnFocus')).returnFocus), [])
  return (
    <style>
      {`:focus-visible { outline: 2px solid ${highLightTextColor}; outline-offset: 2px }
      [data-ring-inside]:focus-visible { outline-offset: -2px }
      [data-ring-inside]:focus-visible::after {
        content: ''; position: absolute; inset: 0; z-index: 1; border: 2px solid ${highLightTextColor};
        border-radius: inherit; pointer-events: none
      }
      [tabindex="-1"]:focus-visible, input:focus-visible, textarea:focus-visible { outline: none }
      [tabindex="-1"]:focus-visible::after { content: none }`}
    </style>
  )
}
