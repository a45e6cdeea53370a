/*
 * Draws the controls for a scene's draft and keeps no copy of it: values come in through `draft`,
 * and each control hands just its own field to `onChange`. The draft's transition decides which
 * controls appear.
 */
import type { ComponentProps } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import { DIYColorListComponent } from '../../../../ui/colour/DIYColorListComponent'
import { QXColorPalletNew } from '../../../../ui/colour/QXColorPalletNew'
import { Group } from '../../../../ui/page/Group'
import { LevelSlider } from '../LevelSlider'
import { transitions } from '../lightScenes'
import { type SceneDraft, isSteady } from './draft'

/**
 * The names match the keys of `transitions`, and their order is the order of the choices on the
 * bar.
 */
const transitionTexts = {
  steady: 'TRANSITION_STEADY',
  gradual: 'TRANSITION_GRADUAL',
  jump: 'TRANSITION_JUMP',
  breathing: 'TRANSITION_BREATHING',
} as const
/**
 * Texts are looked up on each call, not once when the module loads. A choice's value is the lamp's
 * number, so `gradual` gives 2.
 */
const getTransitionChoices = () =>
  (Object.keys(transitionTexts) as (keyof typeof transitionTexts)[]).map((name) => ({
    value: transitions[name],
    text: I18n.t(transitionTexts[name]),
  }))

interface Props {
  draft: SceneDraft
  /** False for scenes in white. */
  hasColors?: boolean
  /**
   * Goes to the list of colours only, so a steady scene doesn't show it.
   */
  belowColors?: ComponentProps<typeof DIYColorListComponent>['below']
  /**
   * `part` has only the changed field; the caller must merge it with the rest.
   */
  onChange(part: Partial<SceneDraft>): void
}

/** All settings of a scene: colours, transition, brightness and speed. */
export function SceneForm({ draft, hasColors = true, belowColors, onChange }: Props) {
  const styles = formStyles.use()
  const { colors, transition, brightness, speed } = draft
  // Going from steady (1) to gradual (2) swaps the single picker for the list and adds the speed
  // slider. The single picker replaces the first colour only, so the others are still there after
  // a change of transition.
  const isStill = isSteady(draft)
  return (
    <>
      {hasColors && (
        <Group>
          <View style={styles.card}>
            {isStill ? (
              <QXColorPalletNew
                pickerSize="middle1"
                timeInterval={150}
                defaultColor={colors[0]}
                onChangeColor={(r, g, b) => onChange({ colors: colors.with(0, { r, g, b }) })}
              />
            ) : (
              <DIYColorListComponent
                timeInterval={150}
                colors={colors}
                below={belowColors}
                onChange={(next) => onChange({ colors: next })}
              />
            )}
          </View>
        </Group>
      )}
      <Group title={I18n.t('CONVERSION_MODE')}>
        <View style={styles.card}>
          <ChoiceBar
            label={I18n.t('CONVERSION_MODE')}
            value={transition}
            choices={getTransitionChoices()}
            onPress={(next) => onChange({ transition: next })}
          />
          <LevelSlider label="BRIGHTNESS" value={brightness} onChange={(next) => onChange({ brightness: next })} />
          {!isStill && (
            <LevelSlider label="CONVERSION_RATE" value={speed} onChange={(next) => onChange({ speed: next })} />
          )}
        </View>
      </Group>
    </>
  )
}

const formStyles = createStyles(() => ({ card: { gap: HorizontalSize(32), padding: HorizontalSize(28) } }))
