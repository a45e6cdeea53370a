/*
 * Ties one commissioning run to the time this component is mounted: the run is created with the
 * first render, started once mounted and closed on unmounting. The step list pairs each text of
 * `Commissioning.rows` with the status at the same index in `run.rows`.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { Radar } from '../many/Radar'
import { PageHead } from '../PageHead'
import { PairStepIndicator } from '../run/PairStepIndicator'
import { Commissioning } from './Commissioning'

/** Adds the device, and shows how far it is. The run ends when this is no longer shown. */
export const MatterAddingComponent = observer(function MatterAddingComponent(props: {
  options: ConstructorParameters<typeof Commissioning>[0]
  listener: ConstructorParameters<typeof Commissioning>[1]
}) {
  // State keeps the first run, so the fresh `options` and `listener` objects the parent builds on
  // later renders have no effect.
  const [run] = useState(() => new Commissioning(props.options, props.listener))
  useEffect(() => {
    void run.start()
    return () => run.close()
  }, [run])
  return (
    <Page>
      <Radar isCalling />
      <PageHead title={I18n.t('IN_CONNECTING')} text={I18n.t('MATTER_NOTICE_NUMBER_ONE')} />
      <PairStepIndicator
        data={Commissioning.rows.map((text, index) => ({ text: I18n.t(text), status: run.rows[index]! }))}
      />
    </Page>
  )
})
