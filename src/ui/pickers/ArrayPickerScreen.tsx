import { useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { Group } from '../page/Group'
import { Page } from '../page/Page'
import { Row } from '../page/Row'
import type { ArrayOption } from './screens'

/** The key of a setting whose page has no title, as that would only repeat the options. */
const untitled = 'micSensitivity'
/** In longer lists the chosen options come first. */
const maxShortLength = 12

/** Lets the user choose one or several options. All options are handed back, with `isSelect` for the chosen ones. */
export default function ArrayPickerScreen({ navigation, route }: ScreenProps<'ArrayPickerScreen'>) {
  const { title = '', key, options, isSingle = false, cannelable = true, onSubmitData } = route.params
  const [_options, setOptions] = useState<readonly ArrayOption[]>(options)
  const save = async () => (await onSubmitData(_options.map((option) => ({ ...option })))) !== true
  const isChanged = _options.some(({ isSelect }, place) => Boolean(isSelect) !== Boolean(options[place]!.isSelect))
  const canSave = !options.some(({ isSelect }) => isSelect) // the page that opened this one then asks for a choice
  const press = (pressed: ArrayOption) => {
    if (pressed.isSelect && !cannelable) return
    const toggle = (option: ArrayOption): ArrayOption => {
      if (option === pressed) return { ...option, isSelect: !option.isSelect }
      return isSingle ? { ...option, isSelect: false } : option
    }
    setOptions(_options.map(toggle))
  }
  const rows = _options.map((option, place) => (
    <Row
      key={place}
      name={option.name}
      description={option.desc}
      picked={Boolean(option.isSelect)}
      several={!isSingle}
      onPress={() => press(option)}
    />
  ))
  const first = options.length > maxShortLength ? rows.filter((_, place) => options[place]!.isSelect) : []
  return (
    <Page navigation={navigation} title={key === untitled ? '' : title} draft={{ isChanged, canSave, save }}>
      {first.length > 0 && <Group>{first}</Group>}
      <Group>{rows.filter((row) => !first.includes(row))}</Group>
    </Page>
  )
}
