import type { LoadPage } from "./routeEntry";

/** Stands at every address whose page is not built yet. */
export const comingSoon: LoadPage = () => import("../pages/ComingSoonPage");
