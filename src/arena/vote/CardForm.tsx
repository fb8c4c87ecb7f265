/*
 * Shows the card entry form. A provider is loaded once for the whole app and then mounts its own
 * number, expiry and cvc inputs into three empty boxes drawn here. The parent gets the mounted
 * fields through `onFields`, so what is typed never passes through this component's state.
 */
import { queryOptions, useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { useEffect, useRef } from "react";
import type { Text } from "@/core/language/text";
import { settings } from "@/core/settings";
import { CARD_FIELD_NAMES, type CardFields, type CardProvider } from "@/platform/cardFields/port";
import { QueryView } from "@/ui/frame/QueryView";
import { cardTexts } from "./texts";

/** Fetched when a paid tab first opens, and then kept for the whole app. */
const votePaymentClient = queryOptions({
  queryKey: ["card_provider"],
  // A publishable key selects Stripe. Without one, only a build with `VITE_STAND_INS` set gets the
  // other provider, and any other build fails here. Each provider is imported on demand, so its
  // code is fetched only when it is used.
  async queryFn() {
    const key = settings.cardPublishableKey;
    if (key) return (await import("@/platform/cardFields/stripe")).stripeCardProvider(key);
    if (!import.meta.env.VITE_STAND_INS)
      throw new Error("This build has no publishable key for card fields.");
    const { standInCardProvider } = await import("@/platform/cardFields/standIn");
    return standInCardProvider(`${settings.backendUrl}/stand-ins/card`);
  },
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: Number.POSITIVE_INFINITY,
  // A sign-in reads everything again, and another provider would clear the fields.
  structuralSharing: (kept, fetched) => kept ?? fetched,
});

interface CardFormProps {
  lang: keyof Text;
  /** Gets the fields once they stand, and null when they go. Must be stable. */
  onFields(fields: CardFields | null): void;
}

export function CardForm(props: CardFormProps) {
  const client = useQuery(votePaymentClient);
  return <QueryView query={client}>{(provider) => <Fields provider={provider} {...props} />}</QueryView>;
}

function Fields({ provider, lang, onFields }: CardFormProps & { provider: CardProvider }) {
  const number = useRef<HTMLDivElement>(null);
  const expiry = useRef<HTMLDivElement>(null);
  const cvc = useRef<HTMLDivElement>(null);
  // Keyed by the names in `CARD_FIELD_NAMES`, so that the loop below can give each box its ref.
  const slots = { number, expiry, cvc };

  // A new provider, language or `onFields` destroys the fields and mounts new ones. A callback
  // made anew on each render would therefore do this on every render.
  useEffect(() => {
    // React attaches refs before it runs effects, so the boxes exist by now; the check narrows
    // their types.
    if (!number.current || !expiry.current || !cvc.current) return;
    const fields = provider({
      number: { element: number.current, label: cardTexts.number[lang] },
      expiry: { element: expiry.current, label: cardTexts.expiry[lang] },
      cvc: { element: cvc.current, label: cardTexts.cvc[lang] },
    });
    onFields(fields);
    return () => {
      // Null goes out first, so that the parent has let go of the fields before they are
      // destroyed.
      onFields(null);
      fields.destroy();
    };
  }, [provider, lang, onFields]);

  return (
    <div className="dark grid grid-cols-2 gap-3 rounded-card border bg-aurora bg-canvas p-3.5">
      {CARD_FIELD_NAMES.map((name) => (
        <div key={name} className={clsx("flex flex-col gap-1", name === "number" && "col-span-2")}>
          <span className="font-medium text-muted text-xs">{cardTexts[name][lang]}</span>
          <div
            ref={slots[name]}
            className="h-11 rounded-control border border-line-strong bg-surface px-3 py-2.75 focus-within:border-accent"
          />
        </div>
      ))}
    </div>
  );
}
