/*
 * Wraps the kit's text input with an eye button that switches between hidden and readable
 * characters.
 */
import { Eye, EyeOff } from "lucide-react";
import { useState } from "react";
import { IconButton } from "./IconButton";
import { Input, type InputProps } from "./Input";
import { useKitTexts } from "./KitTextsContext";

/**
 * `type` and `suffix` belong to the eye button. Other props are spread last, so a form for a new
 * password can replace `autoComplete`.
 */
export function PasswordInput(props: Omit<InputProps, "type" | "suffix">) {
  const texts = useKitTexts();
  const [shown, setShown] = useState(false);
  return (
    <Input
      type={shown ? "text" : "password"}
      autoComplete="current-password"
      autoCapitalize="none"
      spellCheck={false}
      suffix={
        <IconButton
          size="sm"
          label={shown ? texts.hidePassword : texts.showPassword}
          icon={shown ? EyeOff : Eye}
          onClick={() => setShown(!shown)}
        />
      }
      {...props}
    />
  );
}
