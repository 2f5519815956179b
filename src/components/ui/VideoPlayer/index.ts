export { default } from './VideoPlayer.vue'
export { readStreamEnd, readVideoConfig } from './videoConfig'
export type { StreamingTrackingInfo, VideoConfig } from './videoConfig'
