/*
 * Runs the listing form: it sets up the draft, derives the price and the validity from it on each
 * render, and saves. A new listing stores the work first and then the product, while an edit sends
 * only what `toSave` yields. Both paths end in a toast, and only success calls `onSaved`.
 */
import { useRef } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useDraft } from "@/core/editing/useDraft";
import { useText } from "@/core/language/useText";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { useNavigate } from "@/ui/frame/useNavigate";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { reloadMall } from "../queries";
import { mallTexts } from "../texts";
import { type ListedProduct, listWork, type MallListingSource, saveProduct, storeWork } from "./api";
import { texts } from "./texts";

/**
 * Also shown as the price field's placeholder.
 */
export const MIN_PRICE = 1;
const MAX_PRICE = 1_000_000;
const DEFAULT_PRICE = 10;

export type ListingSubject =
  { mode: "list"; source: MallListingSource } | { mode: "edit"; product: ListedProduct };

/**
 * The draft keeps the price as text, so that a half-typed value can stand in the field. An edited
 * product with price 0 starts at "1".
 */
function firstDraft(subject: ListingSubject) {
  if (subject.mode === "edit") {
    const { title, description, price_quon } = subject.product;
    return {
      title,
      description: description ?? "",
      price_quon: String(price_quon || MIN_PRICE),
      ownsWork: true,
      agrees: true,
    };
  }
  const { default_title, asset_type } = subject.source;
  // A task's topic can be longer than a title may be.
  const title = firstCharacters(default_title || `My AI ${asset_type}`, LONGEST.mall_products.title);
  return { title, description: "", price_quon: String(DEFAULT_PRICE), ownsWork: false, agrees: false };
}

export function useListingForm(subject: ListingSubject, onSaved: () => void) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const navigate = useNavigate();
  const userId = useAuthReady().accountId;
  // Empty for a new listing, as there is no saved version yet to compare the draft with.
  const stored: Partial<ListedProduct> = subject.mode === "edit" ? subject.product : {};
  const edits = useDraft(stored, firstDraft(subject));
  const { draft } = edits;
  const [saving, run] = useExclusive();
  /** Kept over a failed listing, so that the next try stores no second copy. */
  const workId = useRef<string>(null);

  // Too low a price is raised silently: "" and "0" both count as 1. Too high a price is not
  // lowered but reported below, and it blocks saving; exactly 1,000,000 still passes.
  const price = Math.max(MIN_PRICE, Number(draft.price_quon));
  const details = {
    title: draft.title.trim(),
    description: draft.description.trim() || null,
    price_quon: price,
  };
  const priceError = price > MAX_PRICE ? t(texts.priceTooHigh(MAX_PRICE)) : undefined;
  const canSave = !priceError && draft.ownsWork && draft.agrees && details.title !== "" && !saving;

  async function save() {
    // Leaves before anything is written; the dialog stays open and the draft is kept.
    if (!userId) return askToSignIn(t(mallTexts.pleaseLogIn));
    try {
      if (subject.mode === "edit") {
        await saveProduct(subject.product.id, edits.toSave(details));
        toast.success(t(texts.updated));
      } else {
        // Uses the id from an earlier try, else the source's own row, and stores the work only
        // when both are missing. If `listWork` then fails, the next try starts from the same work.
        workId.current ??=
          subject.source.asset_id ?? (await storeWork(userId, subject.source, details.title));
        const id = await listWork(userId, workId.current, subject.source, details);
        toast.success(t(texts.listed), {
          action: { label: t(texts.view), onClick: () => navigate(`/home/mall/${id}`) },
        });
      }
      onSaved();
    } catch (error) {
      toast.error(t(texts.failed(explainFailure(error))));
    }
    // After a failure too: the work or the shop may have been stored before it.
    void reloadMall();
  }

  return {
    edits,
    price,
    priceError,
    canSave,
    saving,
    // Checks `canSave` here too, so that a form event alone cannot start an invalid or a second
    // save.
    submit: () => canSave && run(save),
  };
}
