/*
 * Registers a made-up sensor type by a single row and checks that separate parts of the app pick
 * it up. The device is put into a home, then looked for in the update times, the panels' sources,
 * the smart centre and the widgets.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { findTemperatureSensors } from '../src/families/panels/switchPanel/source'
import sensors from '../src/families/sensors/templates'
import { smartCenterStore } from '../src/features/smart-centre/core/smartCenterStore'
import { MyStatusWidgetController } from '../src/features/widgets/app/controllers'
import { OTADurationConfig } from '../src/things/firmware/OTADurationConfig'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'

afterEach(() => vi.restoreAllMocks())

test('adding a new type of climate sensor needs one entry; updates, panels, the home and widgets then know it', () => {
  // 7099 borrows the template of 7001, so whatever goes by the number 7001 instead of the template
  // fails here.
  const { default: template } = sensors.find(({ uiid }) => uiid === 7001)!
  const rows = [...sensors, { uiid: 7099, default: template }]
  const params = { temperature: 2150, humidity: 4000, tempUnit: 1 }
  const [sensor] = aHome(rows, { uiid: 7099, params }).things
  vi.spyOn(sensor!, 'belongToCurrentUser').mockReturnValue(true)
  const hasSensor = (things: readonly Thing[]) => things.includes(sensor!)

  expect(OTADurationConfig.getOTADurationByUIID(7099, sensor!)).toBe(OTADurationConfig.TWO_HOURS)
  // Neither source is given the sensor; both must find it in the home that `aHome` has set up.
  expect([findTemperatureSensors(), smartCenterStore.tempAndHumiSources].map(hasSensor)).toEqual([true, true])
  expect(
    MyStatusWidgetController.getCustomAppWidgetThingList([sensor!]).map(MyStatusWidgetController.createItem),
  ).toMatchObject([
    { widgetType: 'temperature_humidity', currentTemperature: '21.5', currentTemperatureF: '70.7', unit: 'f' },
  ])
})
