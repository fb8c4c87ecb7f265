import { jobFunction } from "../../_shared/serverFunction.ts";
import { followPrediction, type Prediction } from "./predictions.ts";

const MOST_PER_RUN = 50;

/** Stores the clips that nobody polls any more, before the service forgets them. */
export const collectPredictions = jobFunction({
  name: "collect-video-predictions",
  async run(context) {
    const unwatched = await context.sql<Prediction[]>`
      select * from private.video_predictions
      where status = 'processing' and polled_at < now() - interval '1 minute'
      order by polled_at limit ${MOST_PER_RUN}`;
    // One at a time, since each holds a clip in memory.
    for (const prediction of unwatched) await followPrediction(context, prediction);
  },
});
