export interface BoxButton {
  label: string
  /** Classes that the message or the dialog gives the button. */
  cssClass?: string
  /** The press closes the box and does nothing else. */
  onlyCloses?: boolean
}

const has = (button: BoxButton, name: string) => button.cssClass?.split(' ').includes(name) ?? false

/**
 * The look of each button. "but_blue" and "btn_link" ask for theirs; of the others, the first that
 * does more than close is the main one, so that a box never has two.
 */
export function boxButtonClasses(buttons: readonly BoxButton[]): string[] {
  const free = buttons.filter((button) => !has(button, 'but_blue') && !has(button, 'btn_link'))
  const hasMainButton = buttons.some((button) => has(button, 'but_blue'))
  const main = hasMainButton ? undefined : (free.find((button) => !button.onlyCloses) ?? free[0])
  const others = free.filter((button) => button !== main)

  return buttons.map((button) => {
    if (button === main || has(button, 'but_blue')) return 'btn'
    return button === others[0] ? 'btn btn--secondary' : 'btn btn--quiet'
  })
}
