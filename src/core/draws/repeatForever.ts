/** Sets the next run before it does the work, so that a failing run does not end the chain. */
export function repeatForever(waitSeconds: () => number, work: () => void): void {
  setTimeout(() => {
    repeatForever(waitSeconds, work)
    work()
  }, waitSeconds() * 1000)
}
