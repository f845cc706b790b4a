import { computed, reactive, ref, shallowRef } from 'vue'
import { readFile } from '@/app/client'
import { Routers } from '@/app/helpers'
import { usePage, type RequestOptions } from '@/app/page'
import type { Amount, Id } from '@/app/values'
import { onShow, useScreen } from '@/runtime/screen'
import { top } from '@/runtime/stack'

interface Binding {
  /** The member's account on the platform; empty while none is bound. */
  hxq_id?: Id
  /** The most that may be sent out. */
  out_num?: Amount
  /** The order that the older form draws on unless the member chooses one, and its maximum for today. */
  exchange_id?: Id
  send_hxq_stock_day?: Amount
}

export type OutsideAccount = ReturnType<typeof useOutsideAccount>

/** The member's account on the trading platform 岑衡所, for one asset. Give `load` to the form's `usePreview`. */
export function useOutsideAccount(credit_type: string) {
  const { send } = usePage()
  const openBindingPage = useBindingPage()
  /** Missing until the server has answered: only then is it known whether an account is bound. */
  const binding = shallowRef<Binding>()
  /** Names the account above the password, if one is bound. */
  const line = computed(() => ({ ...(binding.value?.hxq_id && { 交易账户: `岑衡所 ${binding.value.hxq_id}` }) }))

  async function load(options: RequestOptions) {
    binding.value = (await send<Binding>('member.get_hxq_id', { credit_type }, options)) ?? binding.value
  }

  return reactive({ binding, line, load, openBindingPage })
}

/** Returns a function that opens the page on which 岑衡所 binds its account to the member. */
export function useBindingPage() {
  const { send } = usePage()
  const screen = useScreen()
  return async () => {
    const reply = await send<{ vdk_url?: string }>('member.get_vdk_url')
    if (reply?.vdk_url && top() === screen) Routers(`${reply.vdk_url}&isapp=1`)
  }
}

/** The name of the coin that an asset becomes on the platform; empty where the operator's file doesn't tell. */
export function useCoinName(key: string) {
  const name = ref('')
  onShow(async () => {
    const names = await readFile<Record<string, string>>('/app_upload/coin.txt').catch(() => undefined)
    if (names) name.value = names[key] ?? ''
  })
  return name
}
