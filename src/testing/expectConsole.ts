type Level = 'error' | 'warn'

interface ExpectedLine {
  level: Level
  text: RegExp
  seen: boolean
}

const expected: ExpectedLine[] = []
const surprises: string[] = []

/** Announces a console line that the test provokes; without it the line fails the test. */
export function expectConsole(level: Level, text: RegExp): void {
  expected.push({ level, text, seen: false })
}

export function recordConsole(level: Level, values: unknown[]): void {
  const line = values
    .map((value) => (value instanceof Error ? `${value.name}: ${value.message}` : String(value)))
    .join(' ')
  const announced = expected.find((one) => one.level === level && one.text.test(line))
  if (announced) announced.seen = true
  else surprises.push(`console.${level}: ${line}`)
}

/** What was written unannounced, and what was announced but never written. */
export function takeConsoleFaults(): string[] {
  const missing = expected
    .filter((one) => !one.seen)
    .map((one) => `expected on console.${one.level}, but never written: ${one.text}`)
  const faults = [...surprises, ...missing]
  expected.length = 0
  surprises.length = 0
  return faults
}
