import { sql } from "../../local-backend/testing/backend.ts";
import { createSeller } from "../../local-backend/testing/features/mall.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("mall", async () => {
  const { productId, shopId } = await createSeller();
  const [shop] = await sql<[{ number: string }]>`
    select shop_zumi_number as number from mall_merchants where id = ${shopId}`;
  return [`/home/mall/${productId}`, `/home/mall/shop/${shop.number}`];
});
