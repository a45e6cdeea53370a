import { make, type Section } from '../section'

/** Photos and clips that the app has saved on the phone. */
const section: Section = {
  title: 'Photos on the phone',
  order: 9,
  draw: ({ gallery }) =>
    gallery.length
      ? gallery.map(({ kind, name, seconds, picture }) =>
          make(
            'div',
            { className: 'row' },
            make('img', { src: picture, alt: name, width: 80, height: 45 }),
            make('span', { className: 'name' }, kind === 'clip' ? `${name}, ${seconds} s` : name),
          ),
        )
      : ['Nothing yet.'],
}

export default section
