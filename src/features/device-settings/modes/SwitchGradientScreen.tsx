/*
 * Edits the two fade times of a light as one draft. `readFades` takes the reported values from the
 * thing, `fadesOf` describes how they are read and sent, and the page shows and edits them through
 * the draft. The device's values are 1000 times the seconds shown.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { useDraft } from '../../../things/changes/Draft'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { QXAddAndReduce } from '../../../ui/cards/QXAddAndReduce'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/**
 * Divides for display and multiplies on edit: a reported 2500 is shown as 2.5, and an edit to 3
 * puts 3000 in the draft. Rounding there keeps the draft in whole numbers.
 */
const second = 1000
/**
 * Each `key` is at once the param's name, the draft's field and the React key. `Fades` is derived
 * from these keys, so a new entry here also requires a value in `readFades`.
 */
const fades = [
  { key: 'slowlyLit', name: 'SWITCH_GRADUAL_CHANGE_ON_TEXT', note: 'SWITCH_GRADUAL_CHANGE_ON' },
  { key: 'slowlyDimmed', name: 'SWITCH_GRADUAL_CHANGE_OFF_TEXT', note: 'SWITCH_GRADUAL_CHANGE_OFF' },
] as const
type Fades = Record<(typeof fades)[number]['key'], number>

const readFades = ({ protocol }: Thing): Fades => ({
  slowlyLit: toNumber(protocol.getReported('slowlyLit')),
  slowlyDimmed: toNumber(protocol.getReported('slowlyDimmed')),
})
const fadesOf = (thing: Thing) =>
  paramsOf(thing, ['slowlyLit', 'slowlyDimmed'], readFades, (next) => ({ ...next }), {
    send: (now, params) => sendSetting(now, params, { ...quietOptions, byQueue: true }),
    isWhole: true,
  })

/** Sets how long a light takes to fade in and to fade out. */
export default observer(function SwitchGradientScreen({ navigation, route }: ScreenProps<'SwitchGradientScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => fadesOf(thing))
  // Read apart from the draft to serve as the key of each control. A newly reported value mounts a
  // fresh control, since `defaultValue` alone sets only its start. The user's own edits leave the
  // reported value alone, so they don't reset the control.
  const reported = readFades(thing)
  return (
    <Page navigation={navigation} title={I18n.t('SWITCH_GRADUAL_CHANGE')} draft={draft}>
      {fades.map(({ key, name, note }) => (
        <Group key={key} note={I18n.t(note)}>
          <Row
            name={I18n.t(name)}
            control={
              <QXAddAndReduce
                key={reported[key]} // another phone has set it
                name={I18n.t(name)}
                defaultValue={draft.value[key] / second}
                onChange={(seconds) => draft.edit({ [key]: Math.round(seconds * second) })}
              />
            }
          />
        </Group>
      ))}
    </Page>
  )
})
