/*
 * Draws a password field that starts hidden, with a suffix button that switches its text between
 * hidden and readable. The caller's props are spread last, so a form that asks for a new password
 * can replace the `autoComplete` set here.
 */
import { Eye, EyeOff } from "lucide-react";
import { useState } from "react";
import { IconButton } from "../actions/IconButton";
import { useKitTexts } from "../KitTextsContext";
import { Input, type InputProps } from "./Input";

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
