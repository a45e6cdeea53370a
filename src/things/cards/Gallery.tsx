/*
 * Draws the device pictures side by side in a wrapping row, once for each entry of `states`.
 */
import { View } from 'react-native'
import { Section } from '../../ui/gallery/Section'
import * as pictures from '../templates/pictures'
import type { Picture } from '../templates/template'

/**
 * Chosen by the name of the export: a picture whose name ends differently doesn't appear.
 */
const devicePictures = Object.entries(pictures).filter(([name]) => name.endsWith('Picture')) as [string, Picture][]
/**
 * Where `online` is left out, the picture's own default applies.
 */
const states = [{ on: false }, { on: true }, { online: false }]

/** Every picture of a device: off, on, out of reach. */
export default function Gallery() {
  return (
    <Section title="Device pictures">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 16 }}>
        {devicePictures.map(([name, Drawn]) => (
          <View key={name} aria-label={name} style={{ flexDirection: 'row', gap: 4 }}>
            {states.map((state, index) => (
              <Drawn key={index} size={44} {...state} />
            ))}
          </View>
        ))}
      </View>
    </Section>
  )
}
