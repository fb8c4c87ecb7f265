import { sql } from "../../local-backend/testing/backend.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async () => {
  const [pool] = await sql<[{ number: string }]>`
    select min(zumi_number) as number from treasury_pools where is_public`;
  return [`/public/treasury/${pool.number}`];
};
