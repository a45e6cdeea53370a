import { type EditorProps, LightActionEditor } from '../shared/LightActionEditor'
import { colorForms, whiteForms } from './forms'

/** Edits a timer's action: the first for dimmers with white alone, the second for dimmers with colours. */
export const DoubleColorLightTimerAction = (props: EditorProps) => <LightActionEditor {...props} forms={whiteForms} />
export const KestaFiveColorTimerAction = (props: EditorProps) => <LightActionEditor {...props} forms={colorForms} />
