// Runs in the page before the app does: the browser itself tells nobody how many timers wait.
{
  const { setTimeout, setInterval, clearTimeout } = globalThis
  const waiting = new Set()

  globalThis.setTimeout = (work, ...rest) => {
    const timer = setTimeout(
      (...values) => {
        waiting.delete(timer)
        work(...values)
      },
      ...rest,
    )
    waiting.add(timer)
    return timer
  }
  globalThis.setInterval = (...parameters) => {
    const timer = setInterval(...parameters)
    waiting.add(timer)
    return timer
  }
  globalThis.clearTimeout = globalThis.clearInterval = (timer) => {
    waiting.delete(timer)
    clearTimeout(timer)
  }
  globalThis.countTimers = () => waiting.size
}
