/*
 * Leads to the app hub and the mall. Fixed segments outrank `:id`, so "/home/mall/orders" opens
 * the orders, and no product with the id "orders" could be reached.
 */
import type { RouteTable } from "../routeEntry";

export const mallRoutes: RouteTable = {
  "/home/apps": () => import("@/mall/hub/AppsPage"),
  "/home/mall": () => import("@/mall/catalog/MallPage"),
  "/home/mall/about": () => import("@/mall/about/MallAboutPage"),
  "/home/mall/creator-center": () => import("@/mall/creator/MallCreatorCenterPage"),
  "/home/mall/orders": () => import("@/mall/orders/MallOrdersPage"),
  "/home/mall/shop/:zumi_number": () => import("@/mall/shop/MallShopPage"),
  "/home/mall/:id": () => import("@/mall/product/MallProductPage"),
};
