import { observable } from "../async/observable";

/** How many conversations of this page are under way. To load the page anew would end them. */
export const ownConversations = observable(0);
