/*
 * Lets the voter pick a number of votes, shows the cost and casts them, for both the paid and the
 * lottery mode. The mode selects the wording, the price and the first count. The cost is derived
 * from the count on each render, so the amount on the button and the amount sent are the same.
 */
import { useState } from "react";
import { formatQuon } from "@/core/format/quon";
import { roundToCents } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Field } from "@/ui/forms/Field";
import { NumberInput } from "@/ui/forms/NumberInput";
import { countedTexts, texts } from "./texts";
import type { Ballot } from "./useCast";

const MOST_VOTES = 1000;
const FIRST_COUNTS = { paid: 5, lottery: 1 };

/**
 * Keeps the count a whole number from 1 to 1000: an emptied field gives 1, 0 gives 1, 2.9 gives 2
 * and 5000 gives 1000.
 */
const readCount = (typed: number | null) => Math.min(Math.max(Math.trunc(typed ?? 1), 1), MOST_VOTES);

/** The modes in which the voter chooses how many votes to buy. */
export function CountedTab({ mode, ballot }: { mode: "paid" | "lottery"; ballot: Ballot }) {
  const t = useText();
  const words = countedTexts[mode];
  const { settings, send, isPending } = ballot;
  const { prices, testMode } = settings;
  const [count, setCount] = useState(FIRST_COUNTS[mode]);
  // Rounded because products of fractions are inexact: 3 votes at 0.1 multiply to
  // 0.30000000000000004.
  const cost = roundToCents(count * prices[mode]);
  const shownCost = formatQuon(cost, "total");

  const cast = () =>
    send(
      { vote_type: mode, vote_count: count, paid_quon: cost, test_mode: testMode },
      testMode ? words.doneInTest(count) : words.done(count, shownCost),
    );

  return (
    <>
      <p className="font-semibold tabular-nums">{t(words.price(formatQuon(prices[mode], "price")))}</p>
      <Field label={t(texts.votes)} hint={t(words.tickets(count))}>
        <NumberInput
          suggests
          inputMode="numeric"
          value={count}
          onValueChange={(typed) => setCount(readCount(typed))}
          suffix={`= ${shownCost} Quon`}
        />
      </Field>
      <Button block size="lg" loading={isPending} onClick={cast}>
        {t(words.cast(count, shownCost))}
      </Button>
    </>
  );
}
