/*
 * Looks up who holds a number and manages the freezes on that holder. The typed text is normalised
 * on submit and then drives holderQuery; the result fills a card that can place a freeze, and
 * beside it the holdings and the history of freezes. Both parts ask isInForce what counts as a
 * current freeze, so the disabled freeze buttons and the offered lift button agree.
 */
import { useQuery } from "@tanstack/react-query";
import { UserX } from "lucide-react";
import { useState } from "react";
import { reloadPanel } from "@/core/admin/consoleQuery";
import { serverNow } from "@/core/async/serverClock";
import { typedNumberQuery } from "@/core/identity/findByNumber";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Form } from "@/ui/forms/Form";
import { SearchInput } from "@/ui/forms/SearchInput";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { NoteDialog } from "../panelKit/controls/NoteDialog";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { shortId } from "../panelKit/display/figures";
import { CardGrid, Mono, RecordCard } from "../panelKit/display/layout";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type Freeze, type Holder, holderQuery, liftFreezes, tradeFreeze } from "./api";
import { holderTexts } from "./texts";

/**
 * Lifting ends a freeze of either kind. A timed one lasts while frozen_until lies after serverNow,
 * so at the exact moment it is already over. Without a date, Date.parse gives NaN, and as no
 * comparison with NaN is true, such a freeze does not count unless it is permanent.
 */
const isInForce = ({ lifted_at, is_permanent, frozen_until }: Freeze) =>
  !lifted_at && (is_permanent || Date.parse(frozen_until ?? "") > serverNow());

export function NumberHoldersTab() {
  const t = useConsoleText();
  const [typed, setTyped] = useState("");
  // The number looked up, kept apart from the text being typed so that keystrokes start no query.
  // Null means that nothing has been searched yet, and the result area is then not drawn.
  const [number, setNumber] = useState<string | null>(null);
  // While number is null the query is disabled, so the fallback argument is there for the type and
  // is not looked up.
  const holder = useQuery({ ...holderQuery(number ?? ""), enabled: number !== null });

  // Submitting the number already shown has to reload explicitly, because setting the same state
  // again would change no query key and fetch nothing. A different number becomes the new key.
  // Once a result is shown, input that normalises to an empty value leaves it in place.
  function search() {
    const wanted = normalizeCallNumber(typed);
    if (wanted === number) void reloadPanel();
    else if (wanted) setNumber(wanted);
  }

  return (
    <>
      <Form onSubmit={search}>
        <div className="field-row">
          <SearchInput placeholder={t(holderTexts.search)} value={typed} onValueChange={setTyped} />
          <Button type="submit" className="shrink-0" loading={holder.isFetching}>
            {t(holderTexts.find)}
          </Button>
        </div>
      </Form>
      {number !== null && (
        <QueryView query={holder} empty={<EmptyState icon={UserX} title={t(holderTexts.notFound)} />}>
          {(found) => (
            <>
              <HolderCard holder={found} />
              <HolderRecords holder={found} />
            </>
          )}
        </QueryView>
      )}
    </>
  );
}

/**
 * Both freeze buttons are disabled while any freeze is in force, so a second one is not placed on
 * top from here: the present one has to be lifted or run out first. The buttons merely open the
 * note dialog, and the freeze is sent when a reason is confirmed.
 */
function HolderCard({ holder }: { holder: Holder }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  // The kind of freeze that the open dialog will place; null keeps it closed. Choosing permanent,
  // for example, sets the dialog's confirm label and later sends isPermanent as true.
  const [asking, setAsking] = useState<"timed" | "permanent" | null>(null);
  const freeze = useConsoleDeed(tradeFreeze(holder.user_id), {
    done: holderTexts.didFreeze,
    // The dialog closes here and not on confirming, so it stays up with its busy state while the
    // deed runs.
    onDone: () => setAsking(null),
  });
  // If several are in force, the first in the order of the list supplies the term that the card
  // prints.
  const inForce = holder.freezes.find(isInForce);
  // A wrong digit is somebody else's number.
  const name = useQuery(typedNumberQuery(holder.zumi_number)).data?.display_name;

  return (
    <RecordCard
      title={holder.zumi_number}
      description={`${name ? `${name} · ` : ""}UID ${shortId(holder.user_id)} · holds ${holder.numbers_held_count} · ${holder.account_status}`}
      actions={
        <>
          <Button
            size="sm"
            variant="secondary"
            disabled={Boolean(inForce)}
            onClick={() => setAsking("timed")}
          >
            {t(holderTexts.freeze30)}
          </Button>
          <Button
            size="sm"
            variant="danger-soft"
            disabled={Boolean(inForce)}
            onClick={() => setAsking("permanent")}
          >
            {t(holderTexts.freezeForGood)}
          </Button>
        </>
      }
    >
      {inForce && (
        <>
          <p className="font-medium text-danger text-sm">
            {t(holderTexts.frozen)}{" "}
            {inForce.is_permanent
              ? t(holderTexts.forGood)
              : `until ${date(inForce.frozen_until ?? "", "date")}`}
          </p>
          <p className="text-muted text-sm">{t(holderTexts.onlyNumbers)}</p>
        </>
      )}
      {asking && (
        <NoteDialog
          title={holderTexts.reason}
          description={holderTexts.onlyNumbers}
          confirmLabel={asking === "permanent" ? holderTexts.freezeForGood : holderTexts.freeze30}
          busy={freeze.isPending}
          onConfirm={(reason) => freeze.mutate({ isPermanent: asking === "permanent", reason })}
          onClose={() => setAsking(null)}
        />
      )}
    </RecordCard>
  );
}

/**
 * Without holdings the section stays and says so in a row, whereas without freezes the history
 * section is left out altogether. Every history row receives the whole set of freezes in force,
 * because lifting works on that set and not on a single row.
 */
function HolderRecords({ holder: { holdings, freezes } }: { holder: Holder }) {
  const t = useConsoleText();
  return (
    <CardGrid>
      <Section title={t(holderTexts.holdings(holdings.length))}>
        <ListGroup>
          {holdings.map((held) => (
            <ListRow
              key={held.zumi_number}
              title={<Mono>{held.zumi_number}</Mono>}
              value={`L${held.tier_level ?? "-"} · ${held.status}`}
            />
          ))}
          {holdings.length === 0 && <ListRow title={t(holderTexts.noHoldings)} />}
        </ListGroup>
      </Section>
      {freezes.length > 0 && (
        <Section title={t(holderTexts.history)}>
          <ListGroup>
            {freezes.map((freeze) => (
              <FreezeRow key={freeze.id} freeze={freeze} inForce={freezes.filter(isInForce)} />
            ))}
          </ListGroup>
        </Section>
      )}
    </CardGrid>
  );
}

/**
 * A freeze in force gets the lift button, any other a badge: lifted if it has a lifted_at,
 * otherwise expired. The test with includes compares object identity, which works because inForce
 * is filtered from the very array that supplies the rows; copying the freezes on the way would
 * break it.
 */
function FreezeRow({ freeze, inForce }: { freeze: Freeze; inForce: Freeze[] }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  // Lifts everything in force, not just this row's freeze. With a timed and a permanent one both
  // running, either button passes the two of them, so the holder does not stay frozen by the one
  // left over.
  const lift = useConsoleAction({ run: () => liftFreezes(inForce), done: holderTexts.didLift });
  // A permanent freeze reads perm whatever its frozen_until holds; the date is formatted for timed
  // ones alone.
  const term = freeze.is_permanent ? "perm" : `until ${date(freeze.frozen_until ?? "", "date")}`;
  return (
    <ListRow
      title={freeze.reason}
      description={`${date(freeze.created_at, "date")} · ${term}`}
      trailing={
        inForce.includes(freeze) ? (
          <Button size="sm" variant="soft" loading={lift.isPending} onClick={() => lift.mutate()}>
            {t(holderTexts.lift)}
          </Button>
        ) : (
          <Badge variant="secondary">{t(freeze.lifted_at ? holderTexts.lifted : holderTexts.expired)}</Badge>
        )
      }
    />
  );
}
