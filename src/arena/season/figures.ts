/*
 * Turns the arena's numbers into display text: money, vote counts, ticket numbers and medals.
 * Money is a currency prefix followed by one of four forms of the amount.
 */
import { formatQuon } from "@/core/format/quon";

export const grouped = (figure: number) => figure.toLocaleString();

const MONEY_FORMS = {
  /** 1,234.50 */
  price: (amount: number) => formatQuon(amount),
  /** 50,000 */
  grouped,
  /** 1,235 */
  whole: (amount: number) => grouped(Math.round(amount)),
  /** 19.5 */
  plain: String,
};

/** "$2.00", and in any other currency "EUR2.00". */
export const formatMoney = (amount: number, currency = "USD", form: keyof typeof MONEY_FORMS = "price") =>
  (currency === "USD" ? "$" : currency) + MONEY_FORMS[form](amount);

/** 999, 1.0K, 15.3K. */
export const formatVoteCount = (count: number) =>
  count >= 1000 ? `${(count / 1000).toFixed(1)}K` : String(count);

/** #0007 */
export const formatTicket = (number: number) => `#${String(number).padStart(4, "0")}`;

/**
 * Ranks count from 1: 2 gives 🥈, while 4 lies past the end of the list and gives "#4".
 */
export const medalFor = (rank: number) => ["🥇", "🥈", "🥉"][rank - 1] ?? `#${rank}`;
