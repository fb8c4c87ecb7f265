/*
 * Starts the gallery as an app of its own, with the hosts for toasts and confirmations beside it.
 */
import "../theme.css";
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { HashRouter } from "react-router";
import { ConfirmHost } from "../overlays/confirm";
import { Toaster } from "../overlays/Toaster";
import { Gallery } from "./Gallery";

const root = document.getElementById("root");
// Without a `root` element nothing is drawn and nothing throws.
if (root) {
  createRoot(root).render(
    <StrictMode>
      <HashRouter>
        <Gallery />
        <Toaster />
        <ConfirmHost />
      </HashRouter>
    </StrictMode>,
  );
}
