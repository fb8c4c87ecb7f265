/*
 * Draws a search field over the kit's `Input`, controlled by the caller, who gets plain strings
 * instead of events. A button that empties the field stands at its end only while there is text.
 */
import { clsx } from "clsx";
import { Search, X } from "lucide-react";
import { IconButton } from "../actions/IconButton";
import { useKitTexts } from "../KitTextsContext";
import { Input, type InputProps } from "./Input";

interface SearchInputProps extends Omit<InputProps, "type" | "suffix" | "value" | "onChange"> {
  value: string;
  onValueChange: (value: string) => void;
}

export function SearchInput({ value, onValueChange, placeholder, className, ...props }: SearchInputProps) {
  const texts = useKitTexts();
  // Serves as the accessible name too, as the field has no visible label of its own here. Only a
  // missing placeholder falls back to the kit's text.
  const prompt = placeholder ?? texts.search;
  return (
    <Input
      type="search"
      enterKeyHint="search"
      autoComplete="off"
      icon={Search}
      aria-label={prompt}
      placeholder={prompt}
      value={value}
      onChange={(event) => onValueChange(event.target.value)}
      suffix={
        value && <IconButton size="sm" label={texts.clear} icon={X} onClick={() => onValueChange("")} />
      }
      className={clsx("border-transparent bg-fill", className)}
      {...props}
    />
  );
}
