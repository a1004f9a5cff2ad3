import { articles, type Article } from '../world/seed/articles'
import { day, timeText } from '../world/time'
import { answer, type Backend, type Call } from './context'
import { pageOf } from './fields'

/** Articles of the platform, each a web page of its own. */
export function articlesApi(front: Backend): void {
  front.get('/third/content/list', (c) => {
    const { title = '', tag_id } = c.req.query()
    const tag = c.var.world.tags.get(tag_id)
    const found = articles.filter(
      (article) => article.title.includes(title) && (!tag || article.tag === tag.tag_name),
    )
    return answer(c, pageOf(c, found, (article) => articleRecord(c, article)))
  })
}

const idOf = (article: Article) => articles.indexOf(article) + 1

/** Where the first article that fits can be read. */
export function articleUrl(c: Call, fits: (article: Article) => boolean): string {
  const article = articles.find(fits)
  return article ? new URL(`/articles/${idOf(article)}`, c.req.url).href : ''
}

function articleRecord(c: Call, article: Article) {
  return {
    id: idOf(article),
    title: article.title,
    cover: c.var.world.pictureUrl(article.picture),
    created_at: writtenAt(c, article),
    href: articleUrl(c, (other) => other === article),
  }
}

const writtenAt = (c: Call, { daysAgo }: Article) => timeText(c.var.world.now() - daysAgo * day)

export function articlePages(app: Backend): void {
  app.get('/articles/:id', (c) => {
    const article = articles[Number(c.req.param('id')) - 1]
    return article ? c.html(pageText(c, article)) : c.notFound()
  })
}

function pageText(c: Call, article: Article): string {
  const picture = c.var.world.pictureUrl(article.picture).replace('https://', '/storage/')
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${article.title}</title>
<style>
  body { max-width: 40rem; margin: auto; padding: 1.25rem; color: #202020; font: 1.0625rem/1.8 sans-serif }
  h1 { margin: 0; font-size: 1.5rem; line-height: 1.4 }
  time { color: #5c667a; font-size: .875rem }
  img { width: 100%; margin: 1rem 0 0; border-radius: .5rem }
</style>
<h1>${article.title}</h1>
<time>${writtenAt(c, article).slice(0, 10)} · ${article.tag}</time>
<img src="${picture}" alt="">
${article.paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join('\n')}
</html>`
}
