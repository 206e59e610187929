/*
 * Searches addresses through the application's own client and checks that the details of the first
 * hit agree with it.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { locationsApi } from "@/ui/location/locationsApi";

// The first text keeps three words over two letters: lot, analakely and antananarivo. Analakely
// matches two, as does Ivandry, whose street holds "Lot", and wins by standing earlier in the
// list. As one word is left over, the address comes back as written.
test.each([
  ["Lot II M 45 Analakely, Antananarivo", "Lot II M 45 Analakely, Antananarivo", "Antananarivo"],
  ["antsirabe", "Avenue Foch, Antsirabe, Madagascar", "Antsirabe"],
  ["Antananarivo", "Antananarivo, Madagascar", "Antananarivo"],
])("%s is found as %s", async (text, formattedAddress, city) => {
  (await startTestPlatform()).become("hanta");
  const [first = expect.fail()] = await locationsApi.autocomplete(text, "fr");
  expect(first).toMatchObject({ formattedAddress, city });
  // For an address as written, the placeId carries the text itself, so the details can rebuild it.
  expect(await locationsApi.details(first.placeId, "fr")).toMatchObject({ formattedAddress, city });
});
