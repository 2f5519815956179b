export { default } from './streamingMarbo.vue'
