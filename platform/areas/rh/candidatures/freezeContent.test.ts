/*
 * Checks two edges of preparing documents for the recruiter: how languages are worded and how the
 * size limit treats pictures.
 */
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { freezeContent, refuseEndlessText } from "./freezeContent";

test("the recruiter reads languages as the CV shows them", async () => {
  const { store } = await startTestPlatform();
  // A level is put into words, level 0 leaves the name alone, text mode shows the candidate's own
  // words, and a language without a name disappears.
  const langues = [
    { nom: "Malgache", niveau: 5, mode: "level", text: "" },
    { nom: "Français", niveau: 0, mode: "level", text: "" },
    { nom: "Anglais", niveau: 2, mode: "text", text: "Lu et écrit" },
    { nom: "", niveau: 3 },
  ];
  expect(freezeContent(store, { langues })).toEqual({
    langues: ["Malgache — Courant", "Français", "Anglais — Lu et écrit"],
  });
});

test("a list that begins with a picture is read like any other", () => {
  const picture = "data:image/png;base64,AAAA";
  expect(() => refuseEndlessText([picture, "Vendeuse"])).not.toThrow();
  // The empty lists weigh little, but with the two arrays and the picture they make 5,003 values,
  // over the limit of 5,000.
  expect(() => refuseEndlessText([picture, Array(5000).fill([])])).toThrow("trop longs");
});
