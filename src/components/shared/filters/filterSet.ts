/** Which member of an option says that it is chosen: sets from outside have their own word. */
export type ChosenFlag = 'checked' | 'default'

type FilterOption = { label: string } & { [Flag in ChosenFlag]?: boolean }

/** Lists of options, by their names. */
export type FilterSet<Names extends PropertyKey> = { [Name in Names]?: FilterOption[] }

/** How the player sees one list of a set. */
export interface FilterList<Name> {
  name: Name
  title: string
  /** One option is always chosen: the period. Of the others any number, and none means all. */
  isSingle?: boolean
}

export function chosenLabels(options: FilterOption[] | undefined, flag: ChosenFlag): string[] {
  return (options ?? []).filter((option) => option[flag]).map(({ label }) => label)
}

/** Chosen once more, an option gives way to the one that counts from the start. */
export function choosePeriod(options: FilterOption[], tapped: FilterOption, flag: ChosenFlag) {
  const chosen = (tapped[flag] && options.find((option) => option.default)) || tapped
  for (const option of options) option[flag] = option === chosen
}
