/*
 * Draws the cards that lead from a chat to something else: a file, a place on the map or a
 * contact. linkOf() works out the address and the words for a file or place, and LinkCard puts
 * them into a link that opens in a new tab. ContactCard is a button instead, as it follows a path
 * within the app. Both share their look through cardStyle() and CardBody.
 */
import { clsx } from "clsx";
import { FileText, IdCard, type LucideIcon, MapPin } from "lucide-react";
import { ownMedia } from "@/core/backend/ownMedia";
import { bubbleStyle } from "@/core/chat/bubbleStyle";
import type { TextForm } from "@/core/chat/conventions";
import { useFollowPath } from "@/core/identity/useFollowPath";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { type Text, untranslated } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { webAddress } from "@/platform/text/webAddress";
import { texts } from "./texts";

type LinkForm = Extract<TextForm, { form: "file" | "location" }>;

/**
 * The query sets the marker, and the part after # sets zoom 16 and the centre. Latitude 35.1 and
 * longitude 139.2 give ?mlat=35.1&mlon=139.2#map=16/35.1/139.2.
 */
const mapAddress = ({ latitude, longitude }: { latitude: number; longitude: number }) =>
  `https://www.openstreetmap.org/?mlat=${latitude}&mlon=${longitude}#map=16/${latitude}/${longitude}`;

/** A browser shows these in a window of their own, and saves all others. */
const SHOWN = /\.(pdf|txt|jpe?g|png|gif|webp|avif|hei[cf]|mp4|m4v|mov|webm|mp3|m4a|aac|wav|og[gv]|opus)$/i;

/** Of a Chinese name, a stored file's own address keeps nothing but the ending. */
function savedAs(name: string, url: string): string {
  // The address must be absolute, or new URL throws.
  const address = new URL(url);
  // "plan.docx" adds download=plan.docx to the query, and so does a name without an ending add
  // itself. "plan.PDF" leaves the query alone, because the pattern ignores case.
  if (!SHOWN.test(name)) address.searchParams.set("download", name);
  return address.href;
}

function linkOf(form: LinkForm) {
  if (form.form === "location")
    return { icon: MapPin, name: texts.location, href: mapAddress(form), action: texts.openMap };
  // Anyone can type this form, so a file from elsewhere says where it leads.
  const own = ownMedia(form.url);
  // The host is looked up only when ownMedia finds no address of its own. It then takes the place
  // of the usual "open" hint on the card.
  const elsewhere = own ? undefined : webAddress(form.url)?.host;
  const action = elsewhere ? untranslated(elsewhere) : texts.openFile;
  const href = own ? savedAs(form.name, own) : form.url;
  return { icon: FileText, name: untranslated(form.name), href, action };
}

/**
 * A button centres its text unless told otherwise, so text-left keeps ContactCard like the links.
 */
const cardStyle = (mine: boolean) => clsx(bubbleStyle(mine), "flex w-64 items-center gap-3 p-3 text-left");

/** A sent file, or a place on the map. */
export function LinkCard({ form, mine }: { form: LinkForm; mine: boolean }) {
  // All but the address is spread into CardBody, so whatever linkOf() returns besides href must be
  // one of its props.
  const { href, ...look } = linkOf(form);
  return (
    <a href={href} target="_blank" rel="noreferrer" className={cardStyle(mine)}>
      <CardBody {...look} mine={mine} />
    </a>
  );
}

interface ContactCardProps {
  zumiNumber: string;
  sentAt: string;
  mine: boolean;
}

export function ContactCard({ zumiNumber, sentAt, mine }: ContactCardProps) {
  const follow = useFollowPath();
  return (
    <button
      type="button"
      className={cardStyle(mine)}
      onClick={() => follow(`/home/add-friend?u=${zumiNumber}`, sentAt)}
    >
      <CardBody
        icon={IdCard}
        name={untranslated(formatZumiNumber(zumiNumber))}
        action={texts.openContact}
        mine={mine}
      />
    </button>
  );
}

interface CardBodyProps {
  icon: LucideIcon;
  name: Text;
  action: Text;
  mine: boolean;
}

/**
 * A long name may break at any character and is cut after two lines, so one without spaces cannot
 * widen the card.
 */
function CardBody({ icon: Icon, name, action, mine }: CardBodyProps) {
  const t = useText();
  return (
    <>
      <span
        className={clsx(
          "flex size-10 shrink-0 items-center justify-center rounded-control",
          mine ? "bg-white/20" : "bg-accent-soft text-accent",
        )}
      >
        <Icon aria-hidden className="size-5" />
      </span>
      <span className="min-w-0">
        <span className="wrap-anywhere line-clamp-2 font-medium">{t(name)}</span>
        <span className={clsx("block truncate text-xs", !mine && "text-muted")}>{t(action)}</span>
      </span>
    </>
  );
}
