import { findPerson, inviterName } from "./findPerson.ts";
import { removeUnusedFiles } from "./removeUnusedFiles.ts";
import { translate } from "./translate.ts";

export const coreFunctions = [translate, findPerson, inviterName, removeUnusedFiles];
