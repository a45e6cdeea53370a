import { useRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'

const doublePress = 400

/** At the foot of an editor. Pages that open with the keyboard have their "Save" in the header, where it stays in sight. */
export function SaveButton({ onPress }: { onPress(): unknown }) {
  const last = useRef(0)
  const press = () => {
    const now = Date.now()
    if (now - last.current > doublePress) onPress() // the page may be on its way out
    last.current = now
  }
  return <MainButton name={I18n.t('Save')} onPress={press} />
}
