export { default } from './archiveMarbo.vue'
