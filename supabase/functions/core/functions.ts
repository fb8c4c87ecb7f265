import { findPerson, inviterName } from "./findPerson.ts";
import { translate } from "./translate.ts";

export const coreFunctions = [translate, findPerson, inviterName];
