/** Only for the hint beside an amount: nothing is charged at this rate. */
export const YUAN_PER_QUON = 5;
