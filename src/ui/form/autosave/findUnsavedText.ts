import { unsavedCopies } from "@/core/session/unsavedCopies";

/** What a window knows of a document that saves itself. */
export type Known<Content> = {
  /** What the platform holds, as far as this window knows. */
  stored: Content | null;
  /** The version of `stored`. */
  version?: string;
  /** Sent without an answer: the platform may hold it instead. */
  unanswered: Content | null;
  /** The first version of a new document. Until there is an answer, it is sent again unchanged, under the same id. */
  creation: { id: string; content: Content } | null;
};

/** A text that isn't in its document, as the device keeps it. */
export type KeptText<Content> = Known<Content> & {
  content: Content | null;
  /** When it was written here, or replaced. Copies that an earlier version of the application made have none. */
  date?: number;
  /** Of a text that has given way to a later one: "late" was typed here, "replaced" stood in the document. */
  gaveWay?: "late" | "replaced";
};

/** The latest text that an earlier window couldn't save. One that gave way comes back only when somebody takes it up. */
export const findUnsavedText = <Content>(document: string) =>
  unsavedCopies
    .find(document)
    .flatMap((key) => {
      const copy = unsavedCopies.read<KeptText<Content>>(key);
      return copy ? [{ key, ...copy }] : [];
    })
    .filter(({ gaveWay }) => !gaveWay)
    .sort((one, other) => (other.date ?? 0) - (one.date ?? 0))[0];
