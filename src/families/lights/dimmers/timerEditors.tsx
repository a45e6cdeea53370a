import { type EditorProps, LightActionEditor } from '../shared/LightActionEditor'
import { colorForms, whiteForms } from './forms'

/** Edits a timer's action for dimmers with white alone. */
export const DoubleColorLightTimerAction = (props: EditorProps) => <LightActionEditor {...props} forms={whiteForms} />
/** Edits a timer's action for dimmers with colours. */
export const KestaFiveColorTimerAction = (props: EditorProps) => <LightActionEditor {...props} forms={colorForms} />
