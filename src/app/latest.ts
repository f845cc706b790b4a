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

/** A load that a newer one has overtaken ends as that one does. */
export function endAsNewest<Options extends unknown[]>(load: (...options: Options) => Promise<boolean>) {
  let newest: Promise<boolean>
  return (...options: Options) => {
    const request: Promise<boolean> = load(...options).then((hasCome) => hasCome || (request !== newest && newest))
    return (newest = request)
  }
}
