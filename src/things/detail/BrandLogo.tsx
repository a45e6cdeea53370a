import { observer } from 'mobx-react-lite'
import { Image, View } from 'react-native'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { Thing } from '../model/Thing'
import { detailDetailScreenShowLogo } from '../plugins/showsBrandLogo'

/** The maker's logo, if the cloud allows to show it. */
export const BrandLogo = observer(
  ({ thing }: { thing: Thing }) =>
    detailDetailScreenShowLogo(thing) && (
      <View style={{ alignItems: 'center' }}>
        <Image
          accessible
          accessibilityLabel={thing.brandName}
          source={{ uri: thing.brandLogo }}
          resizeMode="contain"
          style={{ width: HorizontalSize(140), height: VerticalSize(94) }}
        />
      </View>
    ),
)
