/*
 * Runs the replay of answers through a real test platform, with one extra route that creates a
 * note. `start` fixes a single request id for all calls of `create`, so whether a call counts as a
 * repeat depends on the caller, the path and the body. The number of stored notes then tells a
 * replay from a second creation.
 */
import { randomUUID } from "node:crypto";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, inject, test } from "vitest";
import { formBody } from "@/core/api/formBody";
import { platformAreas } from "../../platformAreas";
import type { Area } from "../area";
import { demo } from "../demo";
import { invalidRequest } from "../refusal";
import { espaceScope } from "../scopes";
import { collection } from "../store";
import { now } from "../time";
import { answeredRequests } from "./answerOnce";

const notes = collection<{ noteId: number; body: unknown }>()("notes", "noteId");

const noteRoutes: Area = ({ post }) =>
  post("/notes/:folder", espaceScope, ({ store, body }) => {
    const note = store(notes).add({ body });
    // Thrown after the note was added, so the count of one in the first test also proves that a
    // refusal rolls the write back and leaves the id free.
    if (Object(body).text === "") throw invalidRequest("Écrivez un texte.");
    return { ...note, secret: "motdepasse" };
  });

const start = async () => {
  const areas = [...platformAreas, { routes: [noteRoutes], demoData: [] }];
  const platform = await startTestPlatform({ areas, copyOf: inject("demoFile") });
  const requestId = randomUUID();
  const hanta = platform.signIn("hanta");
  const create = (body: object, path = "/notes/a", device = hanta) =>
    device.call(`POST ${path}`, body, { "x-request-id": requestId });
  return { ...platform, create, countNotes: () => platform.store(notes).all().length };
};

test("a creation sent again gets its first answer, and another text is refused", async () => {
  const { store, create, countNotes } = await start();
  expect(await create({ text: "" })).toBe("400 invalidPayload");
  const first = await create({ text: "Riz" });
  expect(first).toMatchObject({ body: { text: "Riz" }, secret: "motdepasse" });
  expect(await create({ text: "Riz" })).toEqual(first);
  expect(await create({ text: "Riz rouge" })).toBe("409 conflict");
  // Both folders share the route pattern, hence the same key, but the full URL is part of the
  // compared content.
  expect(await create({ text: "Riz" }, "/notes/b")).toBe("409 conflict");
  expect(countNotes()).toBe(1);
  expect(JSON.stringify(store(answeredRequests).all())).not.toContain("motdepasse");
});

test("the id of a request is known to its caller only", async () => {
  const { signIn, create, countNotes } = await start();
  const note = { text: "Riz" };
  await create(note);
  await create(note, "/notes/a", signIn("noro"));
  // The key includes the user and the workspace: Noro changes the first, the café the second, so
  // neither call meets the stored answer.
  await create(note, "/notes/a", signIn("hanta", demo.cafe));
  expect(countNotes()).toBe(3);
});

test("a form is the same only with the same files", async () => {
  const { create, countNotes } = await start();
  const send = (content: string) => create(formBody({ name: "Reçu", file: new File([content], "recu.txt") }));
  // Each call builds a new `File`, so equal answers show that the content is compared, not the
  // object.
  expect(await send("1000 Ar")).toEqual(await send("1000 Ar"));
  expect(await send("2000 Ar")).toBe("409 conflict");
  expect(countNotes()).toBe(1);
});

test("an answer is forgotten once it has expired", async () => {
  const { store, signIn, create } = await start();
  await create({ text: "Riz" });
  // The default is evaluated only if nothing was stored, and then fails the test at this point.
  const [{ answeredRequestId } = expect.unreachable()] = store(answeredRequests).all();
  store(answeredRequests).change(answeredRequestId, { expiration: now() });
  // Old answers are cleared when a new one is recorded. Hanta's own repeat would be answered from
  // the store before that, so another caller has to send the request.
  await create({ text: "Riz" }, "/notes/a", signIn("noro"));
  expect(store(answeredRequests).get(answeredRequestId)).toBeUndefined();
});
