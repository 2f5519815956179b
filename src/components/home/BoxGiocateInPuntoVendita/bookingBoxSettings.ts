/*
 * Turns the operator's settings into the parts that the box draws, with one function for a box
 * with a booking and one for a box without. Texts are fixed here and pictures come from the
 * settings, so a missing section still gives the texts but no pictures.
 */
import type { PlayGamesConfig } from '@/components/shared/PlayGames/playGameButtons'

interface Look {
  iconSrc?: string
  imgSrc?: string
  disableText?: boolean
  disableImage?: boolean
}

export interface BookingBoxSettings {
  /** With a booking. */
  valorized?: Look & { disableIcon?: boolean; disableCTA?: boolean }
  /** The operator's documents spell the flag of the icon so. */
  empty?: Look & { diableIcon?: boolean; PlayGames?: PlayGamesConfig }
}

/** What the box shows; a part that is switched off is absent. */
interface BoxParts {
  icon?: string
  text?: string
  button?: string
  image?: string
}

export function bookedParts(settings: BookingBoxSettings): BoxParts {
  const valorized = settings.valorized ?? {}
  return {
    icon: unless(valorized.disableIcon, valorized.iconSrc),
    text: unless(valorized.disableText, 'Hai delle schedine da giocare in punto vendita!'),
    button: unless(valorized.disableCTA, 'Mostra schedine'),
    image: unless(valorized.disableImage, valorized.imgSrc),
  }
}

/**
 * The button has no switch in this state, so it remains when the other three parts are off.
 */
export function emptyParts(settings: BookingBoxSettings): BoxParts {
  const empty = settings.empty ?? {}
  return {
    icon: unless(empty.diableIcon, empty.iconSrc),
    text: unless(empty.disableText, 'Compila la tua schedina, salvala e giocala in punto vendita'),
    button: 'Gioca subito',
    image: unless(empty.disableImage, empty.imgSrc),
  }
}

/**
 * A flag that is not set counts as switched on, so a part disappears only when the settings say
 * so.
 */
const unless = (isOff: boolean | undefined, part: string | undefined) => (isOff ? undefined : part)
