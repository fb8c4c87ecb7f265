/*
 * Exports the one download endpoint as a list, like the other features.
 */
import { downloadProxy } from "./downloadProxy.ts";

export const postFunctions = [downloadProxy];
