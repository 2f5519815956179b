import { inRome } from '../clock'

/** What the home's counter starts from, info/data/config/totalwins.mobile.json. */
export const totalWins = (now: number) => ({
  components: [
    {
      component: 'TotalWinsComponent',
      data: {
        starting_date: inRome(now).startOf('year').toISODate(),
        starting_value: '0',
        average_daily_winning: 3_600_000,
        starting_time: 8,
        ending_time: 20,
        timing: 2,
      },
    },
  ],
})
