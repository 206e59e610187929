import { expect, test } from "vitest";
import { maskAddressSecrets } from "./maskAddressSecrets";

test.each([
  ["/changement-mdp?token=a%2Bb%26c&etape=2#bas", "/changement-mdp?token=***&etape=2#bas"],
  [
    "/comptes/mediatheques/association?lieu=3&token=abc&token=def",
    "/comptes/mediatheques/association?lieu=3&token=***",
  ],
  ["/invitations/abc", "/invitations/***"],
  ["/invitations/acceptation-abc/inscription", "/invitations/***/inscription"],
  ["/invitations/acceptation?espaceId=2", "/invitations/acceptation?espaceId=2"],
  ["/inscriptions/resume?redirect=%2Finvitations%2Fabc", "/inscriptions/resume?redirect=%2Finvitations%2F***"],
  ["/connexion?redirect=%2F%2F%5B", "/connexion?redirect=%2F%2F%5B"],
  ["/espace/crm?recherche=deux mots#12", "/espace/crm?recherche=deux%20mots#12"],
])("of %s a report says %s", (address, reported) => {
  expect(maskAddressSecrets(`http://localhost${address}`).href).toBe(`http://localhost${reported}`);
});
