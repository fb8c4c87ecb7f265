/*
 * Lists and unlists a number while replies get lost, comparing what the client reports with the
 * status in the database.
 */
import "./device.ts";
import { expect, test, vi } from "vitest";
import { listForSale, unlistNumber } from "@/numbers/selling/api";
import { giveNumber, marketRow } from "../../../local-backend/testing/features/numbers.ts";
import { signIn } from "./signIn.ts";

test("what a holder reads of a sale holds, though replies are lost and the number is listed again", async () => {
  const number = await giveNumber(await signIn());
  const { fetch } = globalThis;
  const line = vi.spyOn(globalThis, "fetch");
  // The backend does its work before the error is thrown, so a repeated request meets a deed
  // already done.
  const loseReply = async (...request: Parameters<typeof fetch>) => {
    await fetch(...request);
    throw new TypeError("Failed to fetch");
  };
  const unlist = async () =>
    unlistNumber(await marketRow(number)).then(
      () => "unlisted",
      ({ code }) => code,
    );
  // The deed is awaited before the row is read, so the status is the one it left.
  const statusAfter = async (deed: Promise<unknown>) => [await deed, (await marketRow(number)).status];

  line.mockImplementationOnce(loseReply);
  expect(await statusAfter(listForSale(number, 20))).toEqual([{ already_listed: true }, "LISTED"]);

  line.mockImplementation(loseReply);
  expect(await statusAfter(unlist())).toEqual(["NETWORK_ERROR", "OWNED"]);
  line.mockRestore();

  await listForSale(number, 30);
  // The first try is answered with the outcome of the earlier unlisting and leaves the new listing
  // alone; the next one really unlists.
  expect(await statusAfter(unlist())).toEqual(["earlier_deed_done", "LISTED"]);
  expect(await statusAfter(unlist())).toEqual(["unlisted", "OWNED"]);
});
