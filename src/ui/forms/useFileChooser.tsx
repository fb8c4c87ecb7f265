import { type ComponentProps, useRef } from "react";
import { typedFile } from "@/platform/typedFile";

/** Render `input` anywhere, and call `choose` from a button. The same file can be chosen twice in a row. */
export function useFileChooser(
  filter: Pick<ComponentProps<"input">, "accept" | "capture">,
  onFile: (file: File) => unknown,
) {
  const ref = useRef<HTMLInputElement>(null);
  const input = (
    <input
      ref={ref}
      hidden
      type="file"
      {...filter}
      onChange={({ target }) => {
        const file = target.files?.[0];
        target.value = "";
        if (file) onFile(typedFile(file));
      }}
    />
  );
  return { input, choose: () => ref.current?.click() };
}
