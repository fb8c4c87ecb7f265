/*
 * Draws three plain inputs into the given slots and confirms a payment with a POST to `url`. The
 * inputs are mounted as soon as the slots are given, and `confirm` reads the number as it stands
 * when called.
 */
import * as z from "zod/mini";
import type { CardFieldName, CardProvider } from "./port";

/**
 * A reply with both fields counts as declined, because the union tries that shape first.
 */
const replySchema = z.union([z.object({ declined: z.string() }), z.object({ status: z.string() })]);

/** Plain inputs that pay through the local host, which takes one test card and declines every other. */
export const standInCardProvider =
  (url: string): CardProvider =>
  (slots) => {
    function mount(name: CardFieldName, placeholder: string) {
      const input = Object.assign(document.createElement("input"), {
        placeholder,
        inputMode: "numeric",
        autocomplete: "off",
        ariaLabel: slots[name].label,
        className: "block w-full text-base text-fg leading-5 outline-none placeholder:text-subtle",
      });
      return slots[name].element.appendChild(input);
    }
    const card = mount("number", "Stand-in: 4242 4242 4242 4242");
    // The expiry and the code are drawn and later removed, but `confirm` does not send them.
    const inputs = [card, mount("expiry", "MM / YY"), mount("cvc", "CVC")];

    return {
      async confirm(client_secret) {
        const body = JSON.stringify({ client_secret, number: card.value.replace(/\D/g, "") });
        // The HTTP status is not looked at; a body that fits neither shape makes `confirm` reject.
        return replySchema.parse(await (await fetch(url, { method: "POST", body })).json());
      },
      destroy() {
        for (const input of inputs) input.remove();
      },
    };
  };
