/*
 * Puts children over a picture in one of two ways: a drawing becomes an absolutely placed
 * `QXImage` behind them in a plain `View`, while other sources go to React Native's
 * `ImageBackground`. Either way `needRTL` reaches just the picture, so text over it stays
 * readable.
 */
import type { ReactNode } from 'react'
import { ImageBackground, type ImageBackgroundProps, View } from 'react-native'
import { type Drawing, getMirror, isDrawing, type Picture, QXImage } from '../touch/QXImage'

interface Props extends Omit<ImageBackgroundProps, 'source'> {
  source?: Picture | null
  needRTL?: boolean
  children?: ReactNode
}

/** A picture with other content over it. */
export function QXImageBackgroud({ source, needRTL, style, resizeMode = 'contain', children, ...props }: Props) {
  // This branch uses `source`, `needRTL` and `style`; `resizeMode` and the remaining props apply
  // to `ImageBackground` alone.
  if (isDrawing(source))
    return (
      <View style={style}>
        <DrawnBackground source={source} needRTL={needRTL} style={style} />
        {children}
      </View>
    )
  return (
    <ImageBackground
      {...props}
      source={source ?? undefined}
      resizeMode={resizeMode}
      style={style}
      imageStyle={[getMirror(needRTL), props.imageStyle]} // what stands over it isn't mirrored
    >
      {children}
    </ImageBackground>
  )
}

/**
 * The wrapper's style is used again for its size. The later entry wins, so a `margin` in it
 * doesn't shift the picture a second time.
 */
const DrawnBackground = ({ source, needRTL, style }: { source: Drawing } & Pick<Props, 'needRTL' | 'style'>) => (
  <QXImage
    source={source}
    needRTL={needRTL}
    style={[style as object, { position: 'absolute', top: 0, start: 0, margin: 0 }]}
  />
)
