/*
 * Starts the tests' backend without the app and returns its teardown.
 */
import { startTestHost } from "./testHost.ts";

export default () => startTestHost({ withApp: false });
