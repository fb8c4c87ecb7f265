import { sql } from "../../local-backend/testing/backend.ts";
import { createSeller } from "../../local-backend/testing/features/mall.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async () => {
  const { productId, shopId } = await createSeller();
  const [shop] = await sql<[{ number: string }]>`
    select shop_zumi_number as number from mall_merchants where id = ${shopId}`;
  return [`/home/mall/${productId}`, `/home/mall/shop/${shop.number}`];
};
