import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { Thing } from '../../../things/model/Thing'
import { Row } from '../../../ui/page/Row'
import { type ActionForms, describeLight, type LightOperation, readWish, writeWish } from './lightActions'
import { type Kind, LightChoice } from './LightChoice'

interface Props {
  operation: LightOperation
  forms: ActionForms
  thing: Thing
  onChange(): void
}

/** How a light shall shine that a timer or a scene turns on. */
export function ActionChoice({ operation, forms, thing, onChange }: Props) {
  const wish = readWish(operation, forms)
  const open = wish.kind && forms.pages?.[wish.kind]
  const kinds: Kind[] = ['white', ...(forms.color ? ['color' as const] : []), 'scene']
  return (
    <>
      <View style={choiceStyles.use().choice}>
        <LightChoice
          mayStay
          {...{ kinds, wish }}
          hasPage={Boolean(open)}
          scenes={forms.scenes}
          onChange={(next) => {
            writeWish(operation, next, forms)
            onChange()
          }}
        />
      </View>
      {open && (
        <Row
          name={describeLight(operation.toTimerDo(operation), forms) ?? ''}
          onPress={() => open({ thing, operation, done: onChange })}
        />
      )}
    </>
  )
}

const choiceStyles = createStyles(() => ({ choice: { padding: HorizontalSize(28) } }))
