import type { Area } from "@platform/core/area";
import { totpCode } from "@platform/core/auth/totp";
import { html, sendPage } from "@platform/core/http/html";
import { publicScope } from "@platform/core/scopes";
import { listDemoAccounts } from "../account/people.demo";

/** The authenticator of the demo accounts, which nobody has on their phone. */
export const authenticator: Area = ({ get }) =>
  get("/authenticator", publicScope, ({ store, reply }) =>
    sendPage(
      reply.header("refresh", "10"),
      "Codes de connexion",
      listDemoAccounts(store).map(({ email, totpSecret }) =>
        totpSecret ? html`<article><h2>${totpCode(totpSecret)}</h2><small>${email}</small></article>` : html``,
      ),
    ),
  );
