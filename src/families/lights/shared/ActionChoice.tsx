import { View } from 'react-native'
import type { Thing } from '../../../things/model/Thing'
import { Row } from '../../../ui/page/Row'
import { type ActionForms, describeLight, type LightOperation } from './lightActions'
import { type Kind, LightChoice } from './LightChoice'
import { choiceStyles } from './LightPicker'
import { readChosenLight, writeChosenLight } from './chosenLight'

interface Props {
  operation: LightOperation
  forms: ActionForms
  thing: Thing
  onChange(): void
}

/** Props of `LightChoice` that show the light of a timer's or scene's action. */
export function getChoice(operation: LightOperation, forms: ActionForms) {
  const chosenLight = readChosenLight(operation, forms)
  const kinds: Kind[] = ['white', ...(forms.color ? ['color' as const] : []), 'scene']
  return {
    kinds,
    chosenLight,
    hasPage: Boolean(chosenLight.kind && forms.pages?.[chosenLight.kind]),
    scenes: forms.scenes,
  }
}

/** A row that opens the page of the chosen kind of light, if that kind has a page. */
export function ActionPageRow({ operation, forms, thing, onChange }: Props) {
  const { kind } = readChosenLight(operation, forms)
  const open = kind && forms.pages?.[kind]
  return open ? (
    <Row
      name={describeLight(operation.toTimerDo(operation), forms) ?? ''}
      onPress={() => open({ thing, operation, done: onChange })}
    />
  ) : null
}

/** Lets the user choose the light that a timer sets when it turns a lamp on. */
export function ActionChoice(props: Props) {
  const { operation, forms, onChange } = props
  return (
    <>
      <View style={choiceStyles.use().choice}>
        <LightChoice
          mayStay
          {...getChoice(operation, forms)}
          onChange={(next) => {
            writeChosenLight(operation, next, forms)
            onChange()
          }}
        />
      </View>
      <ActionPageRow {...props} />
    </>
  )
}
