import { createContext, use } from "react";

const english = {
  back: "Back",
  cancel: "Cancel",
  clear: "Clear",
  close: "Close",
  hidePassword: "Hide password",
  invalid: "Please check this entry",
  loadMore: "Load more",
  loading: "Loading",
  notifications: "Notifications",
  required: "Please fill this in",
  retry: "Retry",
  search: "Search",
  showPassword: "Show password",
  somethingWentWrong: "Something went wrong",
  tooLong: "This text is too long. Characters to remove:",
};

export type KitTexts = typeof english;

/** The few words that the kit says itself. The language provider supplies their translations. */
export const KitTextsContext = createContext<KitTexts>(english);

export function useKitTexts() {
  return use(KitTextsContext);
}
