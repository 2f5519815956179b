export { default } from './archivioStreamingMarbo.vue'
