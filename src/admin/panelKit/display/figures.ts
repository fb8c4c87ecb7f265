const SUM_TOLERANCE = 0.0001;

export const sumOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0);

export const sumMatches = (sum: number, target: number) => Math.abs(sum - target) < SUM_TOLERANCE;

export const formatRatio = (ratio: number) => ratio.toFixed(4);

export const formatPercent = (ratio: number, decimals = 2) => `${(ratio * 100).toFixed(decimals)}%`;

export const shortId = (id: string | null, length = 8) => id?.slice(0, length) ?? "-";

export const blankToNull = (text: string | null) => text?.trim() || null;
