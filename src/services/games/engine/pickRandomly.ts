/** So many different members of the pool, each as likely as any other. */
export function pickRandomly<Member>(pool: readonly Member[], count: number): Member[] {
  const left = [...pool]
  const takeOne = () => left.splice(Math.floor(Math.random() * left.length), 1)
  return Array.from({ length: count }).flatMap(takeOne)
}
