/*
 * Shows one kind of article as a scrolling list of cards, each of which opens its link in the
 * browser screen. The articles come from getArticles on each render, while loading only asks the
 * content service to fetch and keeps no result here. What is drawn while there are no articles
 * depends on whether a load is running and whether a list exists at all.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { FlatList, View } from 'react-native'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeDate } from '../../../core/util/words'
import { Image } from '../../../ui/icons'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { type Article, type ArticleKind, getArticles } from './articleKinds'

function ArticleCard({ article, navigation }: { article: Article; navigation: ScreenNavigation }) {
  const styles = pageStyles.use()
  const { title, link: uri, image, desc, publicDate } = article
  const openArticle = () =>
    navigation.navigate('SystemBrowserScreen', {
      webUrl: { uri },
      title,
      shareTitle: title,
      shareDescription: desc,
      showShareIcon: true,
      cmsType: 'MessageCms',
    })
  // The double negation matters: an empty text would otherwise be rendered itself, and React
  // Native accepts text only inside a text component.
  return (
    <QXTouchableOpacity accessibilityLabel={title} style={styles.card} onPress={openArticle}>
      {!!image && <QXImage source={{ uri: image }} imgErr={Image} resizeMode="cover" style={styles.picture} />}
      <View style={styles.words}>
        <QXText role="heading">{title}</QXText>
        {!!desc && (
          <QXText role="note" numberOfLines={2}>
            {desc}
          </QXText>
        )}
        {!!publicDate && (
          <QXText role="small" style={styles.date}>
            {writeDate(publicDate)}
          </QXText>
        )}
      </View>
    </QXTouchableOpacity>
  )
}

interface Props {
  kind: ArticleKind
  navigation: ScreenNavigation
}

/** The content service's articles of one kind. */
export const ArticlesPage = observer(function ArticlesPage({ kind, navigation }: Props) {
  const styles = pageStyles.use()
  const articles = getArticles(kind)
  // With articles at hand the first render shows them instead of a spinner.
  const [isLoading, setLoading] = useState(!articles)
  const loadArticles = async () => {
    setLoading(true)
    // The failure is swallowed because the page judges by the articles: if there are still none,
    // it shows the error with a retry; if there are older ones, they stay. It also makes sure that
    // the loading flag is taken back.
    await CMSManager.getDataFromServer({ type: 'NOTE' }).catch(() => undefined)
    setLoading(false)
  }
  const pull = usePullToRefresh(loadArticles)
  // Loads once per mount, even if articles are there already, to bring them up to date.
  useEffect(() => void loadArticles(), [])

  // Undefined and an empty list both get here but differ: after loading, undefined means that
  // nothing could be read and offers a retry, while [] means that there are no articles of this
  // kind.
  if (!articles?.length) {
    if (isLoading) return <Spinner style={styles.fill} />
    if (!articles) return <ErrorState onRetry={() => void loadArticles()} />
    return <EmptyState drawing="empty" title={I18n.t('MESSAGE_NO_ARTICLES')} />
  }
  // An article whose pageid is empty is keyed by its link.
  return (
    <View style={styles.fill} {...pull.around}>
      {pull.indicator}
      <FlatList
        {...pull.list}
        data={articles}
        keyExtractor={({ pageid, link }) => pageid || link}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        renderItem={({ item }) => <ArticleCard article={item} navigation={navigation} />}
      />
    </View>
  )
})

/**
 * The card hides its overflow so that the picture is cut to the rounded corners.
 */
const pageStyles = createStyles((colors) => ({
  fill: { flex: 1 },
  content: { gap: VerticalSize(24), padding: HorizontalSize(28), paddingBottom: VerticalSize(60) },
  card: { overflow: 'hidden', borderRadius: radius.card, backgroundColor: colors.appForegroundColor },
  picture: { width: '100%', height: HorizontalSize(280), backgroundColor: colors.inputColor },
  words: { gap: VerticalSize(10), padding: HorizontalSize(32) },
  date: { marginTop: VerticalSize(6), color: colors.placeholderColor },
}))
