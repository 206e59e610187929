/*
 * Takes the Android home page through two failed loads and a third that succeeds, with the retry
 * link between them. The stubbed platform hands out prepared answers in order, then a promise that
 * the test resolves itself, which holds the loading state still long enough to be seen.
 */
import { json, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { testModule } from "@tests/helpers/components/testModule";
import { useNavigate } from "react-router";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";
import AndroidHomePage from "./AndroidHomePage";

const rh = testModule({ codeModule: "rh", nomModule: "Ressources humaines", maintenance: true });

const Page = () => {
  // `useNavigate` works only inside the router, so the app's navigation is connected from a
  // component around the page.
  setAppNavigate(useNavigate());
  return <AndroidHomePage />;
};

test("one tries again to load the applications until they are there", async () => {
  setNativeBridge({ location: () => new URL("https://brevantil.test/") } as NativeBridge);
  setInAppRoutePatterns(["/"]);
  // Does nothing until the third request puts its own `resolve` here.
  let answer = (_: Response) => {};
  // The second answer has a success status but a module with an empty name, and the page is
  // expected to treat it as a failure too.
  const answers = [json(503, {}), success([{ ...rh, nomModule: "" }])];
  const requests = stubPlatform(
    () =>
      answers.shift() ??
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  await renderInEspace(<Page />, { url: "/", bootstrap: null });
  const unavailable = page.getByRole("heading", { name: "Le catalogue est temporairement indisponible." });
  const retry = page.getByRole("link", { name: "Réessayer" });
  const loading = page.getByRole("status", { name: "Chargement des applications Brevantil" });

  await expect.element(unavailable).toBeVisible();
  await retry.click();
  // The heading of the first failure looks the same as that of the second, so the count shows that
  // a new request really went out.
  await expect.poll(() => requests.length).toBe(2);
  await expect.element(unavailable).toBeVisible();
  await retry.click();
  await expect.element(loading).toBeVisible();
  // `answer` must be the third request's `resolve` before it is called below, or the modules would
  // go nowhere.
  await expect.poll(() => requests.length).toBe(3);

  answer(success([rh]));
  await expect.element(page.getByRole("link", { name: /Ressources humaines.*En maintenance/ })).toBeInTheDocument();
  await expect.element(page.getByRole("link", { name: "Offres d’emploi" })).toBeInTheDocument();
  // Whoever is signed in has an account already.
  await expect
    .element(page.getByRole("link", { name: "Mes espaces" }).first())
    .toHaveAttribute("href", "/comptes/espaces");
});
