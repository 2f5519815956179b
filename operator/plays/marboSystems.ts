const TWINS = run(11, 11, 8)

/** The group that a number stands for; undefined when it is no head of the system. */
const SYSTEMS: Record<string, (head: number) => number[] | undefined> = {
  CADENZA: (head) => (head <= 10 ? run(head, 10, 9) : undefined),
  DECINE: (head) =>
    head % 10 === 0 ? run(head, 1, 10).map((number) => number % 90 || 90) : undefined,
  FIGURE: (head) => (head <= 9 ? run(head, 9, 10) : undefined),
  RADICALI: (head) => (head <= 8 ? [head, 10 * head, 11 * head, 10 * head + 9] : undefined),
  COMPLEMENTARI: (head) => (head <= 44 ? [head, 90 - head] : undefined),
  SIMMETRICI: (head) => (head <= 45 ? [head, 91 - head] : undefined),
  DIVISORE_COMUNE: (head) => (head <= 45 ? [head, 45 + head] : undefined),
  VERTIBILI: (head) => {
    const [tens, units] = [Math.floor(head / 10), head % 10]
    const isHead = tens !== units && [tens, units].every((digit) => digit >= 1 && digit <= 8)
    return isHead ? [head, 10 * units + tens].sort((one, other) => one - other) : undefined
  },
}

/** The groups that are played, each as a slip of its own; none when the numbers do not fit the system. */
export function groupsOf(system: string, numbers: number[]): number[][] {
  if (system === 'NESSUNO') return numbers.length >= 1 && numbers.length <= 10 ? [numbers] : []
  if (system === 'GEMELLI') return numbers.length === 0 ? [TWINS] : []
  if (!Object.hasOwn(SYSTEMS, system)) return []
  const groups = numbers.map((head) => SYSTEMS[system]?.(head))
  if (!groups.every((group) => group !== undefined)) return []
  // Both numbers of a Vertibile pair are heads.
  return [...new Map(groups.map((group) => [group.join(), group])).values()]
}

function run(first: number, step: number, count: number): number[] {
  return Array.from({ length: count }, (_, index) => first + index * step)
}
