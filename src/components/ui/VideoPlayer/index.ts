export { default } from './VideoPlayer.vue'
export { readVideoConfig, streamTracking } from './videoConfig'
export type { StreamingTrackingInfo, VideoConfig } from './videoConfig'
