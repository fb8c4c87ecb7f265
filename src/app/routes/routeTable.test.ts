/*
 * Checks that each feature has a browser test of its routes and that no two features claim the
 * same address.
 */
import { expect, test } from "vitest";
import { featureRoutes, routeTable } from "./routeTable";

const walks = import.meta.glob<string>("/e2e/*/routes.e2e.ts", {
  eager: true,
  query: "?raw",
  import: "default",
});

test.each(Object.keys(featureRoutes))("the routes of %s have a walk", (feature) => {
  expect(walks[`/e2e/${feature}/routes.e2e.ts`]).toContain(`walkRoutes("${feature}"`);
});

test("every route belongs to exactly one feature", () => {
  // Merging keeps one entry for a repeated path, so an address in two features makes the left list
  // one longer than the right.
  expect(Object.values(featureRoutes).flatMap(Object.keys)).toEqual(Object.keys(routeTable));
});
