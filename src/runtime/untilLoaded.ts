const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Resolves as the member next lifts a finger, after `ms` at the earliest: in an outage no phone asks by itself. */
export async function untilTouched(ms = 1000) {
  await wait(ms)
  await new Promise((resolve) => addEventListener('touchend', resolve, { capture: true, once: true }))
  await wait(100) // what the tap itself opens or loads goes first
}

/** Repeats an import that got lost, each time with a touch. */
export const untilLoaded = <Code>(fetchCode: () => Promise<Code>): Promise<Code> =>
  fetchCode().catch(() => untilTouched().then(() => untilLoaded(fetchCode)))
