import { useMemo } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import ScrollPickerScreen from '../../../ui/pickers/ScrollPickerScreen'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

const hour = 3_600_000
const minute = 60_000
const second = 1000

type Params = ScreenProps<'InchingSelectTimeScreen'>['route']['params']

const createColumns = ({ defaultTime, secondStep = 0.5, supportHour }: Params) => [
  ...(supportHour || defaultTime >= hour ? [{ size: hour, count: 24, unit: I18n.t('HOUR') }] : []),
  { size: minute, count: 60, unit: I18n.t('MINUTE') },
  { size: secondStep * second, count: 60 / secondStep, unit: I18n.t('INCHING_SETTING_SECOND') },
]

/** Picks a short time, to half a second, and hands it back in milliseconds. */
export default function InchingSelectTimeScreen({ navigation, route }: ScreenProps<'InchingSelectTimeScreen'>) {
  const { params } = route
  const picker = useMemo(() => {
    const columns = createColumns(params)
    const shown = columns.map(({ size, count }) => Math.floor(params.defaultTime / size) % count)
    const submit = (rows: readonly number[]) => {
      const isTurned = rows.some((row, column) => row !== shown[column])
      // a device may hold a time between two rows: it stays unless somebody chooses another
      const time = isTurned
        ? rows.reduce((sum, row, column) => sum + row * columns[column]!.size, 0)
        : params.defaultTime
      if (!time) return ToastUtil.showToast(I18n.t('INCHING_TOO_SHORT'))
      params.onSubmitTime(time, params.id ?? 0)
      navigation.pop()
    }
    return {
      headerCenterText: params.title,
      pickerProps: {
        list: columns.map(({ size, count, unit }) =>
          Array.from({ length: count }, (_, row) => `${size < minute ? (row * size) / second : row} ${unit}`),
        ),
        value: shown,
      },
      _onHeaderRight: ({ value }: { value: number[] }) => submit(value),
    }
  }, [params, navigation])
  return <ScrollPickerScreen navigation={navigation} route={{ ...route, name: 'ScrollPickerScreen', params: picker }} />
}
