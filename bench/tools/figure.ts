/** One measurement and the most that it may be. A benchmark is a file whose `measure` gives some. */
export type Figure = { name: string; value: number; atMost: number; unit?: string; note?: string };

export type Benchmark = { measure(): Promise<Figure[]> };
