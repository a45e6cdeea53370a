import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { TimerSwitchOperationComponent } from '../../../things/kits/channelSwitch/TimerSwitchOperationComponent'
import { Group } from '../../../ui/page/Group'
import { type ActionForms, type LightOperation, readWish, writeWish } from './lightActions'
import { type Kind, LightChoice } from './LightChoice'

interface Props {
  operation: LightOperation
  forms: ActionForms
}

/** Edits what a timer does with a light: on or off, and for on also how it shall shine. */
export function LightActionEditor({ operation, forms }: Props) {
  const styles = editorStyles.use()
  const [, draw] = useState(0)
  const redraw = () => draw((count) => count + 1)
  const kinds: Kind[] = ['white', ...(forms.color ? ['color' as const] : []), 'scene']
  return (
    <>
      <TimerSwitchOperationComponent operation={operation} onChange={redraw} />
      {operation.isOn && (
        <Group>
          <View style={styles.choice}>
            <LightChoice
              mayStay
              kinds={kinds}
              scenes={forms.scenes}
              wish={readWish(operation, forms)}
              onChange={(wish) => {
                writeWish(operation, wish, forms)
                redraw()
              }}
            />
          </View>
        </Group>
      )}
    </>
  )
}

const editorStyles = createStyles(() => ({ choice: { padding: HorizontalSize(28) } }))
