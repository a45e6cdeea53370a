/*
 * Lays children over a picture in one of two ways: image sources go to the platform's
 * `ImageBackground`, while drawings, which are components, become a `QXImage` behind the children.
 */
import type { ReactNode } from 'react'
import { ImageBackground, type ImageBackgroundProps, View } from 'react-native'
import { type Drawing, getMirror, isDrawing, type Picture, QXImage } from './QXImage'

interface Props extends Omit<ImageBackgroundProps, 'source'> {
  source?: Picture | null
  needRTL?: boolean
  children?: ReactNode
}

/** A picture with something drawn over it. */
export function QXImageBackgroud({ source, needRTL, style, resizeMode = 'contain', children, ...props }: Props) {
  if (isDrawing(source))
    return (
      <View style={[getMirror(needRTL), style]}>
        <DrawnBackground source={source} style={style} />
        {children}
      </View>
    )
  return (
    <ImageBackground
      {...props}
      source={source ?? undefined}
      resizeMode={resizeMode}
      style={[getMirror(needRTL), style]}
    >
      {children}
    </ImageBackground>
  )
}

/**
 * Takes the caller's style to get the same size as the box. Position and margin come last and win,
 * so a `margin` isn't applied twice.
 */
const DrawnBackground = ({ source, style }: { source: Drawing; style: Props['style'] }) => (
  <QXImage source={source} style={[style as object, { position: 'absolute', top: 0, start: 0, margin: 0 }]} />
)
