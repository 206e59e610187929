import type { Area } from "../core/area";
import { html, sendPage } from "../core/html";
import { publicScope } from "../core/scopes";
import { totpCode } from "../core/totp";
import { listDemoAccounts } from "./people.demo";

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
