import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'

/** One choice. `index` is the value that the scene stores. */
export interface FanLightOption {
  name: string
  index: string | number
  /** Whether it is the present `value`. This page doesn't need it. */
  isSelect: boolean
}
export interface FanLightOptionParams {
  title: string
  value?: string | number | undefined
  /** True if the scene leaves this part as it is. */
  disable: boolean
  option: readonly FanLightOption[]
  /** The part that is edited. This page doesn't need it. */
  defaultKey?: string
  /** Receives the choice when the user saves. */
  onChangeSensorInfo?(value: string | number | undefined, disable: boolean): void
}

/** Chooses whether a scene changes the lamp or the fan, and to what. */
export default function FanLightOptionScreen({ navigation, route }: ScreenProps<'FanLightOptionScreen'>) {
  const { title, option, onChangeSensorInfo, ...params } = route.params
  const [{ value, disable }, set] = useState(params)

  const toggle = () => {
    const [first] = option
    if (disable && first) set({ disable: false, value: first.index })
    else set({ value, disable: !disable })
    return true
  }
  const save = () => {
    onChangeSensorInfo?.(value, disable)
    navigation.goBack()
  }
  const isChanged = disable !== params.disable || (!disable && value !== params.value)
  useHeader(navigation, title, I18n.t('SAVE'), save, isChanged)
  return (
    <Page>
      <Group>
        <Row name={title} on={!disable} onToggle={toggle} />
      </Group>
      <Group>
        {option.map(({ name, index }) => (
          <Row
            key={index}
            name={name}
            picked={!disable && index === value}
            onPress={() => set({ disable: false, value: index })}
          />
        ))}
      </Group>
    </Page>
  )
}
