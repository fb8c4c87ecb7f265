/*
 * Switches between a button that shows the name and a field that edits it. `field` decides which:
 * null means the button, otherwise it holds the text being typed. Enter merely blurs the field, so
 * saving has a single path, through `onBlur` and `finish`.
 */
import { useMutation } from "@tanstack/react-query";
import { clsx } from "clsx";
import { useState } from "react";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Input } from "@/ui/forms/Input";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";
import { isFit } from "@/ui/forms/useLengthLimit";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { saveDisplayName } from "./api";
import { nameRefusals, textRule, texts } from "./texts";

/** The user's name, which a tap turns into a field. Leaving the field saves it, and a failure opens it again. */
export function DisplayName() {
  const t = useText(textRule);
  const { profile, refresh } = useAuth();
  // `wasPressed` tells a tap from a reopening after a failure, since only the tap may take the
  // focus.
  const [field, setField] = useState<{ text: string; wasPressed: boolean } | null>(null);
  const rename = useMutation({
    mutationFn: ({ userId, name }: { userId: string; name: string }) => saveDisplayName(userId, name),
    // Returning the refresh keeps the mutation pending until the profile has been read again, so
    // the old name does not flash up in between.
    onSuccess: () => refresh(),
    onError(error, { name }) {
      toast.error(t(texts.nameFailed), { description: explainFailure(error, nameRefusals) });
      setField({ text: name, wasPressed: false });
    },
  });
  // While a save runs, the new name is shown ahead of the profile.
  const shown = rename.isPending ? rename.variables.name : profile?.display_name;

  // An empty or unchanged name closes the field without a save. The caller trims first, so " Ann "
  // counts as unchanged when the name is "Ann".
  function finish(name: string) {
    setField(null);
    if (profile && name && name !== shown) rename.mutate({ userId: profile.user_id, name });
  }

  return field ? (
    <Input
      autoFocus={field.wasPressed}
      aria-label={t(texts.displayName)}
      enterKeyHint="done"
      maxLength={LONGEST.user_profiles.display_name}
      value={field.text}
      onChange={({ target }) => setField({ ...field, text: target.value })}
      onBlur={({ target }) => isFit(target) && finish(target.value.trim())}
      onKeyDown={(event) => isSubmitKey(event) && event.currentTarget.blur()}
    />
  ) : (
    <button
      type="button"
      disabled={!profile}
      // As tall as the field, so that a tap moves nothing.
      className={clsx(
        "flex min-h-11.5 max-w-full items-center",
        shown ? "text-headline" : "text-muted italic",
      )}
      onClick={() => setField({ text: shown ?? "", wasPressed: true })}
    >
      <span className="truncate">{shown || t(texts.setName)}</span>
    </button>
  );
}
