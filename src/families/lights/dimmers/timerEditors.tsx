import { type EditorProps, LightActionEditor } from '../shared/LightActionEditor'
import { colorForms, whiteForms } from './forms'

/** What a timer does with a lamp of two whites, and with a dimmer that has colours. */
export const DoubleColorLightTimerAction = (props: EditorProps) => <LightActionEditor {...props} forms={whiteForms} />
export const KestaFiveColorTimerAction = (props: EditorProps) => <LightActionEditor {...props} forms={colorForms} />
