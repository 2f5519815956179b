import type { PlayGamesConfig } from '@/components/shared/PlayGames/playGameButtons'
import type { SliderConfig } from '@/components/ui/Slider/sliderItem'
import type { ConfiguredBox, ProfileConfiguration } from './Auth/profileConfiguration'

/** What the operator configures for players who are logged in. */
export interface AccountConfiguration extends ProfileConfiguration {
  PlayGames?: PlayGamesConfig
  profile?: SliderConfig & {
    components?: ConfiguredBox[]
    movements?: { emptyText?: string }
  }
}
