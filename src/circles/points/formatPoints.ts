export const formatPoints = (points: number) => points.toFixed(2);
