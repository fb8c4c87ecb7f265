import type { Row } from "@/core/backend/client";

export type Shop = Row<"mall_merchants">;

export const isCreatorShop = (shop: Shop) => shop.merchant_type === "individual_creator";

export const shopName = (shop: Shop) => shop.shop_name || shop.business_name;

export const shopMark = (shop: Shop) => (isCreatorShop(shop) ? "🎨" : "🏢");

/** The shop's public page, which it has only with a number. */
export const shopPath = (shop: Shop) => shop.shop_zumi_number && `/home/mall/shop/${shop.shop_zumi_number}`;
