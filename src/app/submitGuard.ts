import { computed, ref } from 'vue'

export type SubmitGuard = ReturnType<typeof createSubmitGuard>

/** A tap is one post. Each screen has one guard, and only these two functions change its state. */
export function createSubmitGuard() {
  const state = ref<'idle' | 'sending' | 'done'>('idle')
  const successes = ref(0)

  /** Runs a post unless another is in flight or has just succeeded. A post that fails resolves to nothing. */
  async function run<Result>(post: () => Promise<Result | undefined>, { repeatable = false } = {}) {
    if (state.value !== 'idle') return
    state.value = 'sending'
    let result: Result | undefined
    try {
      return (result = await post())
    } finally {
      if (result) successes.value++
      state.value = result && !repeatable ? 'done' : 'idle'
    }
  }

  /**
   * Call it when a load starts, and the function that it returns when the data has come. Only data that was requested
   * after the success allows the next post.
   */
  function trackLoad() {
    const before = successes.value
    return () => {
      if (state.value === 'done' && before === successes.value) state.value = 'idle'
    }
  }

  return { run, trackLoad, locked: computed(() => state.value !== 'idle') }
}
