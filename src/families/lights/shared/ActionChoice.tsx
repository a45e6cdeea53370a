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

/** Leads to the page of the kind that is chosen, if it has one. */
export function ActionPage({ operation, forms, thing, onChange }: Props) {
  const { kind } = readChosenLight(operation, forms)
  const open = kind && forms.pages?.[kind]
  return open ? (
    <Row
      name={describeLight(operation.toTimerDo(operation), forms) ?? ''}
      onPress={() => open({ thing, operation, done: onChange })}
    />
  ) : null
}

/** The light that a timer sets when it turns a lamp on. */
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
      <ActionPage {...props} />
    </>
  )
}
