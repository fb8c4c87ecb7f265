/*
 * Lists the number auctions, starts new ones and cancels open ones. The tab keeps whether the form
 * is shown, the form keeps the draft and sends it as a deed, and each row has its own cancel
 * action. A number that arrives as prefill opens the form and fills its number field; after a
 * successful start the draft is reset and the form closes.
 */
import { useQuery } from "@tanstack/react-query";
import { Gavel, Scale } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useDraft } from "@/core/editing/useDraft";
import { formatUsd } from "@/core/format/usd";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ListRow } from "@/ui/content/ListRow";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { NumberInput } from "@/ui/forms/NumberInput";
import { Section } from "@/ui/frame/Section";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { RemoveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { FieldPair, Mono } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import {
  type Auction,
  type AuctionTerms,
  auctionsQuery,
  cancelAuction,
  isHeldUp,
  isOpen,
  newAuction,
} from "./api";
import { auctionTexts, refusals } from "./texts";

/**
 * What the form starts from and returns to after a success. The draft is handed to the deed whole,
 * so a term added to AuctionTerms needs its starting value here.
 */
const STARTING_TERMS: AuctionTerms = {
  number: "",
  price: 100,
  hours: 72,
  judicial: false,
  notes: "",
};

/** `prefill` is the number that the pool has handed over. */
export function NumberAuctionsTab({ prefill }: { prefill?: string }) {
  const t = useConsoleText();
  const auctions = useQuery(auctionsQuery);
  // The prefill counts only when the tab mounts: with a number the form starts open, without one
  // it starts closed. After that the button and a successful start decide.
  const [formOpen, setFormOpen] = useState(prefill !== undefined);
  // The form is hidden, not unmounted, when it closes. A half-typed draft therefore survives until
  // the form is opened again.
  return (
    <Section
      title={t(auctionTexts.heading)}
      action={
        <Button size="sm" icon={Gavel} aria-expanded={formOpen} onClick={() => setFormOpen(!formOpen)}>
          {t(auctionTexts.new)}
        </Button>
      }
    >
      <div hidden={!formOpen}>
        <AuctionForm prefill={prefill} onStarted={() => setFormOpen(false)} />
      </div>
      <QueryList query={auctions} empty={auctionTexts.none}>
        {(auction) => <AuctionRow key={auction.id} auction={auction} />}
      </QueryList>
    </Section>
  );
}

/**
 * Submitting checks that the number is not blank: three spaces, for example, bring up the toast
 * and send nothing. The trim serves that test alone, and the draft goes to the deed as typed.
 * Price and hours rely on the required attribute of their inputs instead.
 */
function AuctionForm({ prefill, onStarted }: { prefill?: string; onStarted(): void }) {
  const t = useConsoleText();
  // The number is spread in last, so a prefill replaces the blank starting number while the price
  // of 100 and the 72 hours stay. A later change of prefill is not copied into the draft by this
  // component.
  const { draft, edit } = useDraft({ ...STARTING_TERMS, number: prefill ?? "" });
  // The deed gets the same edit function as the fields for its restore, so terms that it gives
  // back land in this draft. The function takes a part of the draft or all of it: a field passes
  // one property, the reset below passes every term.
  const start = useConsoleDeed(newAuction(), {
    done: auctionTexts.created,
    refusals,
    restore: edit,
    onDone() {
      // Needed because the form stays mounted: without it, the next opening would still show the
      // terms just sent. A prefilled number is cleared too, since the starting terms have a blank
      // one.
      edit(STARTING_TERMS);
      onStarted();
    },
  });

  return (
    <Card>
      <Form
        onSubmit={() =>
          draft.number.trim() ? start.mutate(draft) : toast.error(t(auctionTexts.numberRequired))
        }
      >
        <Field label={t(auctionTexts.number)}>
          <Input
            inputMode="numeric"
            value={draft.number}
            onChange={(event) => edit({ number: event.target.value })}
          />
        </Field>
        <FieldPair>
          <Field label={t(auctionTexts.price)}>
            <NumberInput required value={draft.price} onValueChange={(price) => edit({ price })} />
          </Field>
          <Field label={t(auctionTexts.hours)}>
            <NumberInput required value={draft.hours} onValueChange={(hours) => edit({ hours })} />
          </Field>
        </FieldPair>
        <Checkbox
          label={
            <span className="flex items-center gap-1.5">
              <Scale aria-hidden className="size-4" />
              {t(auctionTexts.judicial)}
            </span>
          }
          checked={draft.judicial}
          onCheckedChange={(on) => edit({ judicial: on === true })}
        />
        <Field label={t(auctionTexts.notes)}>
          <Input
            maxLength={LONGEST.number_auctions.notes}
            value={draft.notes}
            onChange={(event) => edit({ notes: event.target.value })}
          />
        </Field>
        <Button type="submit" size="sm" className="self-end" loading={start.isPending}>
          {t(auctionTexts.submit)}
        </Button>
      </Form>
    </Card>
  );
}

/**
 * The warning and the cancel button are decided separately, by isHeldUp and isOpen, so neither
 * hides the other. The scales mark depends on initiated_by being judicial. RemoveButton receives
 * the action together with the wording of its question, so the row itself does not start the
 * cancellation.
 */
function AuctionRow({ auction }: { auction: Auction }) {
  const t = useConsoleText();
  // Made per row, so the pending state of one cancellation does not show on the other auctions.
  const cancel = useConsoleAction({ run: () => cancelAuction(auction.id), done: auctionTexts.cancelled });
  return (
    <ListRow
      title={
        <>
          <Mono>{auction.zumi_number}</Mono> <Badge variant="accent">L{auction.tier_level}</Badge>
        </>
      }
      description={
        <>
          {`${formatUsd(auction.current_price_usd)} · ${auction.bid_count} bids · ${auction.status}${auction.initiated_by === "judicial" ? " · ⚖️" : ""}`}
          {isHeldUp(auction) && <span className="block text-warning">{t(auctionTexts.heldUp)}</span>}
        </>
      }
      trailing={
        isOpen(auction) && (
          <RemoveButton
            action={cancel}
            label={auctionTexts.cancel}
            question={auctionTexts.confirmCancel}
            confirmLabel={auctionTexts.cancelNow}
            keepLabel={auctionTexts.keep}
          />
        )
      }
    />
  );
}
