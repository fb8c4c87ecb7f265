/*
 * Gives a router link the same look as a button, for presses that lead to another page. It has no
 * loading or disabled state, and remaining props, such as `to`, reach the link.
 */
import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import { Link } from "react-router";
import { type ButtonLook, buttonStyle } from "./buttonStyle";

interface ButtonLinkProps extends ComponentProps<typeof Link>, ButtonLook {
  icon?: LucideIcon;
}

export function ButtonLink({
  variant,
  size,
  block,
  icon: Icon,
  className,
  children,
  ...props
}: ButtonLinkProps) {
  return (
    <Link className={clsx(buttonStyle({ variant, size, block }), className)} {...props}>
      {Icon && <Icon aria-hidden />}
      {children}
    </Link>
  );
}
