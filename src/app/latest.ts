export type Latest = ReturnType<typeof useLatest>

/**
 * The newest request wins. Pass it to a request as `{ latest }`, or call `begin()` by hand around work of several
 * steps.
 */
export function useLatest() {
  let newest = 0
  return {
    /** Starts a request. The function that it returns tells whether that is still the newest. */
    begin() {
      const request = ++newest
      return () => request === newest
    },
    /** Drops the reply that is on its way. */
    cancel: () => void newest++,
  }
}
