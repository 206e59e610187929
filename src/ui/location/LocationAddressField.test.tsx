/*
 * Runs the address field in a browser against a stubbed platform. showAddress renders it inside a
 * small parent that keeps the chosen place, so that each choice comes back to the field as its
 * value. The tests then type and press keys, and check what is offered, which requests go out and
 * what reaches onChange and onError.
 */
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { LocationAddressField } from "./LocationAddressField";
import type { LocationSuggestion } from "./locationsApi";

/**
 * The address serves as placeId and city too. The time zone is null, so choosing such a place
 * makes the field ask for its details.
 */
const placeOf = (formattedAddress: string): LocationSuggestion => ({
  placeId: formattedAddress,
  name: null,
  formattedAddress,
  addressLine1: null,
  addressLine2: null,
  postcode: "101",
  city: formattedAddress,
  region: null,
  country: "Madagascar",
  countryCode: "mg",
  latitude: -18.9,
  longitude: 47.5,
  timezone: null,
});

const showAddress = async () => {
  const onChange = vi.fn();
  const onError = vi.fn();
  const Address = () => {
    const [place, setPlace] = useState<LocationSuggestion | null>(null);
    // Gives the mock the state setter: a call is recorded and also changes the value that the
    // field gets.
    onChange.mockImplementation(setPlace);
    // New handlers at each render, as forms pass them.
    return (
      <LocationAddressField
        label="Adresse"
        value={place}
        onChange={(next) => onChange(next)}
        onError={(message) => onError(message)}
      />
    );
  };
  await renderInEspace(<Address />);
  return { field: page.getByRole("combobox", { name: "Adresse" }), onChange, onError };
};

test("an Escape sent to the document, as by the shell’s back button, closes the list", async () => {
  stubPlatform(() => success({ locations: [placeOf("Antsirabe")] }));
  const { field } = await showAddress();
  await field.fill("Antsi");
  await expect.element(page.getByRole("option")).toBeVisible();
  // The event starts at the document and so never passes through the field's own key handler.
  document.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
  await expect.element(page.getByRole("listbox")).not.toBeInTheDocument();
  await expect.element(field).toHaveValue("Antsi");
});

test("a late answer to an older text is never shown, and a chosen place has its time zone", async () => {
  // Replaced by the stub once the request for "Ant" has come in; before that, a call does nothing.
  let answerOldText = () => {};
  const requests = stubPlatform((request) => {
    const { pathname, searchParams } = new URL(request.url);
    if (pathname === "/locations/details")
      return success({ location: { ...placeOf("Antsirabe"), timezone: "Indian/Antananarivo" } });
    if (searchParams.get("text") === "Antsirabe") return success({ locations: [placeOf("Antsirabe")] });
    return new Promise((resolve) => {
      answerOldText = () => resolve(success({ locations: [placeOf("Antalaha")] }));
    });
  });
  const { field, onChange } = await showAddress();

  // "An" is shorter than the three letters a search needs, so only "Ant" may send a request.
  await field.fill("An");
  await field.fill("Ant");
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  await field.fill("Antsirabe");
  await expect.element(page.getByRole("option", { name: "Antsirabe" })).toBeVisible();
  // Lets "Antalaha" arrive while the newer answer is on show. If it replaced the list, the keys
  // below would choose it, and onChange would get the wrong place.
  answerOldText();
  await userEvent.keyboard("{ArrowDown}{Enter}");

  await vi.waitFor(() =>
    expect(onChange).toHaveBeenCalledExactlyOnceWith({ ...placeOf("Antsirabe"), timezone: "Indian/Antananarivo" }),
  );
  await expect.element(field).toHaveValue("Antsirabe");
  await expect.element(field).toHaveFocus();
  // "An" is missing here, and the details are asked for once, because the chosen suggestion had no
  // time zone.
  expect(requests.map(pathOf)).toEqual([
    "/locations/autocomplete?text=Ant&lang=fr",
    "/locations/autocomplete?text=Antsirabe&lang=fr",
    "/locations/details?placeId=Antsirabe&lang=fr",
  ]);

  // One letter less, and the text no longer names the chosen place, so the form must be left with
  // none.
  await userEvent.keyboard("{Backspace}");
  expect(onChange).toHaveBeenLastCalledWith(null);
});

test("what an earlier text has found can't be chosen while the next one is looked up", async () => {
  const late = heldAnswer(success({ locations: [placeOf("Antsirabe")] }));
  const details = { ...placeOf("Antsirabe"), timezone: "Indian/Antananarivo" };
  const requests = stubPlatform(({ url }) => {
    // Has to come first: the address of the details holds "Antsirabe" too and would otherwise get
    // the held answer.
    if (url.includes("/details")) return success({ location: details });
    return url.includes("Antsirabe") ? late.answer() : success({ locations: [placeOf("Antalaha")] });
  });
  const { field, onChange } = await showAddress();
  await field.fill("Ant");
  await expect.element(page.getByRole("option", { name: "Antalaha" })).toBeVisible();
  // The keys follow the typing directly, when the text has moved on but the list may still hold
  // "Antalaha" from the earlier one.
  await userEvent.keyboard("sirabe{ArrowDown}{Enter}");
  await vi.waitFor(() => expect(requests).toHaveLength(2));
  // Now the second request is out and held back. The same keys must choose nothing at this stage
  // either.
  await userEvent.keyboard("{ArrowDown}{Enter}");
  late.release();
  // The keys pressed during the search must not have marked an option in advance, or a later Enter
  // would choose a place nobody picked.
  await expect.element(page.getByRole("option", { name: "Antsirabe" })).toHaveAttribute("aria-selected", "false");
  expect(onChange).not.toHaveBeenCalled();
  await userEvent.keyboard("{ArrowDown}{Enter}");
  await vi.waitFor(() => expect(onChange).toHaveBeenCalledExactlyOnceWith(details));
});

// The second case has an undefined name; null would pass, since the schema takes a string or null
// there.
test.each([
  ["an unavailable service", () => new Response("", { status: 503 }), "Service de localisation indisponible: HTTP 503"],
  [
    "a suggestion without a name",
    () => success({ locations: [{ ...placeOf("Antsirabe"), name: undefined }] }),
    "Nom de localisation invalide.",
  ],
])("%s is told under the field, once", async (_fault, answer, message) => {
  const requests = stubPlatform(answer);
  const { field, onError } = await showAddress();
  await field.fill("Antsirabe");
  await expect.element(page.getByText(message)).toBeVisible();
  // Once only, although the parent passes a new onError at each render.
  expect(onError).toHaveBeenCalledExactlyOnceWith(message);
  expect(requests).toHaveLength(1);
});
