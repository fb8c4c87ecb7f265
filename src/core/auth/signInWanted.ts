import { observable } from "../async/observable";

/** Set by a page that needs an account. The app then shows the sign-in over the page, which stays as it is. */
export const signInWanted = observable(false);
