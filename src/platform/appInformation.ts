import { findPlugin } from './plugins'

export interface AppInformation {
  version: string
  /** "android" or "ios"; some shells don't say. */
  platform?: string
  identifier: string
}

/** The installed app's own facts; undefined in a browser. */
export function readAppInformation(): AppInformation | undefined {
  return findPlugin('AppInformation')
}
