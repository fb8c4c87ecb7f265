import { skipToken, useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { mallKey } from "../queries";
import { ensureCreatorMerchant } from "../shop/api";
import { listOwnProducts, listSales, listWorks } from "./api";

async function loadCreatorShop(userId: string) {
  const shop = await ensureCreatorMerchant(userId);
  const [works, products, sales] = await Promise.all([
    listWorks(userId),
    listOwnProducts(shop.id),
    listSales(shop.id),
  ]);
  return { shop, works: works.data ?? [], products: products.data ?? [], sales: sales.data ?? [] };
}

export type CreatorShop = Awaited<ReturnType<typeof loadCreatorShop>>;

/** The user's creator shop with all that is in it. The first visit opens the shop. */
export function useCreatorShop() {
  const userId = useAuthReady().accountId;
  // The shop's address follows its owner's number.
  const zumiNumber = useAuth().profile?.zumi_number;
  return useQuery({
    queryKey: mallKey("creator", userId, zumiNumber),
    queryFn: userId ? () => loadCreatorShop(userId) : skipToken,
  });
}
