import { formatQuon } from "@/core/format/quon";

/** Points are written as a balance in Quon is. */
export const formatPoints = (points: number) => formatQuon(points);
