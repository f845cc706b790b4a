import { ref, watch } from 'vue'
import { usePage } from '@/app/page'
import { isSame, type Id } from '@/app/values'
import { usePagedList } from '@/families/lists/usePagedList'
import { useQuery, useTitle } from '@/runtime/screen'

export interface ArticleCard {
  id: Id
  resp_img?: string
  article_title?: string
  category_name?: string
  resp_desc?: string
}

interface ArticleCategory {
  id: Id
  category_name?: string
}

/**
 * The articles of one category that match a keyword. The query's `id` names the first category, and the chosen one
 * gives the screen its title. `allName` is the entry for all articles.
 */
export function useArticles(allName: string) {
  const categories = ref<ArticleCategory[]>([{ id: '', category_name: allName }])
  const chosen = ref(0)
  const keyword = ref('')
  const articles = usePagedList<ArticleCard>('article.get_list', () => ({
    category_id: categories.value[chosen.value]?.id ?? '',
    keyword: keyword.value,
  }))
  const { id } = useQuery()
  const { send } = usePage()
  const setTitle = useTitle()

  watch(keyword, articles.startOver)

  function choose(index: number) {
    chosen.value = index
    setTitle(categories.value[index]?.category_name || allName)
    articles.clear()
    void articles.startOver()
  }

  async function getCategories() {
    articles.list_load.value = true // else the list would say that it is empty meanwhile
    const reply = await send<{ list?: ArticleCategory[] }>('article.get_category', {}, { report: 'silent' })
    if (reply) categories.value = reply.list ? [...categories.value, ...reply.list] : []
    const wanted = categories.value.findIndex((category) => isSame(category.id, id))
    choose(Math.max(wanted, 0))
  }
  void getCategories()

  return { categories, chosen, keyword, articles, choose }
}
