import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { findByNumber } from "@/core/identity/findByNumber";
import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { texts } from "./texts";

/** The typed number, which begins as the one that was `meant`, and the account that it was verified to belong to. */
export function useRecipient(ownId: string | null, meant: string) {
  const t = useText();
  // Cut only here: the field's own limit would cut a pasted "Zumi:21150000001" or "@21150000001" down to another number.
  const numberIn = (typed: string) => digitsOf(typed).slice(0, ZUMI_NUMBER_LENGTH);
  const [number, setNumber] = useState(numberIn(meant));
  const lookup = useMutation({ mutationFn: (typed: string) => findByNumber(typed) });

  function verify() {
    if (number.length !== ZUMI_NUMBER_LENGTH) return void toast.error(t(texts.numberLength));
    lookup.mutate(number, {
      onSuccess(found) {
        if (!found) toast.error(t(texts.notFound));
        else if (found.user_id === ownId) toast.error(t(texts.cannotSelf));
      },
      onError: () => toast.error(t(texts.lookupFailed)),
    });
  }

  return {
    number,
    edit(typed: string) {
      setNumber(numberIn(typed));
      // Also drops a look-up under way, whose answer would name someone other than the number shown.
      lookup.reset();
    },
    verify,
    verifying: lookup.isPending,
    verified: lookup.data && lookup.data.user_id !== ownId ? lookup.data : null,
  };
}
