import { reactive, ref, watch } from 'vue'

/** Makes a popup a step of a payment or move: bind `show` and `confirm` to it, and `open` resolves to whether it was confirmed. */
export function usePopupStep() {
  const show = ref(false)
  let answer: (confirmed: boolean) => void = () => {}
  // Runs after the tap's own handlers, so `confirm` answers first.
  watch(show, (open) => open || answer(false))

  function open() {
    show.value = true
    return new Promise<boolean>((resolve) => (answer = resolve))
  }

  return reactive({ show, open, confirm: () => answer(true) })
}
