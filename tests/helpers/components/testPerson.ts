import type { SessionUser } from "@/core/records/account";

/** Somebody signed in, for tests. */
export const hanta: SessionUser = {
  sessionId: "s1",
  utilisateurId: 1,
  email: "hanta@brevantil.test",
  accountType: "customer",
  statut: "active",
  photo: null,
  expiration: "2099-01-01T00:00:00Z",
  systemRoles: [],
  profilIncomplet: false,
  verified: true,
};
