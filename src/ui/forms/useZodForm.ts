import { zodResolver } from "@hookform/resolvers/zod";
import { type FieldValues, type UseFormProps, useForm } from "react-hook-form";
import type * as z from "zod/mini";
import { useKitTexts } from "../KitTextsContext";

/**
 * A form that `schema` checks: `handleSubmit` gets the schema's output. A check says its own words with
 * `{ error: t(texts.tooLong) }`; one that has none gets the kit's.
 */
export function useZodForm<Input extends FieldValues, Output extends FieldValues>(
  schema: z.ZodMiniType<Output, Input>,
  options: Omit<UseFormProps<Input, unknown, Output>, "resolver">,
) {
  const texts = useKitTexts();
  const error = ({ input }: { input?: unknown }) => ((input ?? "") === "" ? texts.required : texts.invalid);
  return useForm<Input, unknown, Output>({ ...options, resolver: zodResolver(schema, { error }) });
}
