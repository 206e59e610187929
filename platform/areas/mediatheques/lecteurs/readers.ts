import { collection } from "@platform/core/store";

/** A person who reads a workspace's private catalogue, or did so until its staff ended it. */
export type Reader = { readerId: number; espaceId: number; utilisateurId: number; status: "active" | "revoked" };
export const readers = collection<Reader>()("readers", "readerId");
