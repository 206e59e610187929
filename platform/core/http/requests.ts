import { randomUUID } from "node:crypto";
import { readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { parse } from "node:querystring";
import multipart from "@fastify/multipart";
import type { FastifyInstance, FastifyRequest } from "fastify";
import type { RouteContext } from "../area";
import { invalidRequest, Refusal } from "../refusal";

export const megabyte = 1024 * 1024;

/** JSON, which may be announced and left out; multipart forms; the plain forms of the platform's own pages; raw bytes. */
export const addBodyParsers = async (http: FastifyInstance) => {
  // A text field holds up to 1 MB, so that all of them together are no longer than a JSON body.
  await http.register(multipart, { limits: { fileSize: 32 * megabyte, files: 50, fields: 16 } });
  http.addContentTypeParser("application/x-www-form-urlencoded", { parseAs: "string" }, (_request, body, done) =>
    // This parser reads a thousand fields at most.
    done(null, { ...parse(String(body)) }),
  );
  http.addContentTypeParser("*", { parseAs: "buffer" }, (_request, body, done) => done(null, body));
  http.addContentTypeParser("application/json", { parseAs: "string" }, (_request, body, done) => {
    try {
      checkSeparators(String(body));
      done(null, body === "" ? {} : JSON.parse(String(body)));
    } catch (error) {
      done(error instanceof Refusal ? error : invalidRequest("La requête contient un JSON invalide."));
    }
  });
};

/** Far more than any record has. What handles a record calls itself once a level. */
const mostLevels = 200;
/** Far more than any form sends. Parsing takes seconds for a few million, however short, and everybody waits. */
const mostSeparators = 200_000;
const levelSteps = new Map([
  ["[", 1],
  ["{", 1],
  [",", 0],
  ["}", -1],
  ["]", -1],
]);

/** Refuses a JSON text by its brackets and commas, before it is parsed. Those inside of its texts cost nothing. */
const checkSeparators = (json: string) => {
  let [levels, count, isText] = [0, 0, false];
  for (let index = 0; index < json.length; index++) {
    const character = json[index] ?? "";
    if (character === "\\") index++;
    else if (character === '"') isText = !isText;
    const step = isText ? undefined : levelSteps.get(character);
    if (step === undefined) continue;
    levels += step;
    count++;
    if (levels > mostLevels) throw invalidRequest("La requête est imbriquée trop profondément.");
    if (count > mostSeparators) throw invalidRequest("La requête contient trop de valeurs.");
  }
};

type Input = Pick<RouteContext, "params" | "query" | "body" | "files">;

/** All that the caller sent. Uploads are read to their end here, since the transaction that follows can't wait. */
export const readInput = async (request: FastifyRequest, repeatable: readonly string[] = []): Promise<Input> => {
  const { params, query } = request as Pick<Input, "params" | "query">;
  for (const name of repeatable) query[name] &&= [query[name]].flat().join();
  if (Object.values(query).some(Array.isArray)) throw invalidRequest("Un paramètre de la requête est répété.");
  if (request.isMultipart()) return { params, query, ...(await readMultipart(request)) };
  const { body = {} } = request;
  if (typeof body !== "object" || body === null) throw invalidRequest("Le corps de la requête doit être un objet.");
  return { params, query, body, files: [] };
};

/** Of all the files of a form, which are kept in memory from its end until its answer. */
const largestForm = 64 * megabyte;

/**
 * A text field that is repeated becomes a list. The files stay on disk until the form has ended: an upload may take
 * minutes, and those that never end would fill the memory.
 */
const readMultipart = async (request: FastifyRequest) => {
  const fields = new Map<string, unknown>();
  const files: { field: string; name: string; path: string }[] = [];
  let size = 0;
  try {
    for await (const part of request.parts()) {
      const field = part.fieldname;
      if (part.type === "file") {
        const path = join(tmpdir(), `brevantil-${randomUUID()}`);
        files.push({ field, name: part.filename, path });
        await writeFile(path, part.file, { mode: 0o600 });
        size += part.file.bytesRead;
        if (size > largestForm) throw new RangeError(field);
      } else if (part.valueTruncated) throw new RangeError(field);
      else fields.set(field, fields.has(field) ? [fields.get(field), part.value].flat() : part.value);
    }
    const read = files.map(async ({ path, ...file }) => ({ ...file, content: await readFile(path) }));
    return { body: Object.fromEntries(fields), files: await Promise.all(read) };
  } catch (error) {
    const isTooLarge = error instanceof RangeError || Object(error).statusCode === 413;
    if (isTooLarge) throw new Refusal(413, "invalidPayload", "Cet envoi est trop volumineux.");
    throw invalidRequest("Le formulaire envoyé n’a pas pu être lu.");
  } finally {
    await Promise.all(files.map(({ path }) => rm(path, { force: true })));
  }
};
