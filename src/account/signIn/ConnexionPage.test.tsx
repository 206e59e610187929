import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { AuthProvider } from "@/core/session/contextAuthentification";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";
import ConnexionPage from "./ConnexionPage";

const navigate = vi.fn();

beforeEach(() => {
  navigate.mockClear();
  setAppNavigate(navigate);
  setInAppRoutePatterns(["/", "/comptes/profil", "/inscriptions/resume"]);
  const bridge: Partial<NativeBridge> = {
    headers: async () => new Headers(),
    receiveHeaders: async () => {},
    googleCredential: async () => "credential",
    location: () => new URL("https://brevantil.test/connexion"),
  };
  setNativeBridge(bridge as NativeBridge);
});

/** With the real session, which the page reads again after a sign-in. */
const open = (search = "") =>
  renderInEspace(
    <AuthProvider>
      <ConnexionPage />
    </AuthProvider>,
    { url: `/connexion${search}`, utilisateur: null },
  );

const email = page.getByRole("textbox", { name: "Email" });
const password = page.getByPlaceholder("Saisissez votre mot de passe");
const button = (name: string) => page.getByRole("button", { name, exact: true });

const challenge = { challengeId: "c1", method: "totp", methods: ["totp"], expiration: "2099-01-01T00:00:00Z" };
const { profilIncomplet, verified, ...session } = hanta;

test("a person signs in with a password and a code, and nothing typed is lost on the way", async () => {
  let isSignedIn = false;
  const codes: string[] = [];
  stubPlatform(async (request) => {
    const path = pathOf(request);
    if (path === "/auth/login") return success({ requiresTwoFactor: true, challenge });
    if (path === "/auth/login/2fa") {
      codes.push((await request.json()).code);
      if (codes.length === 1) return refusal(401, "twoFactorChallengeInvalid", "Ce code est incorrect.");
      isSignedIn = true;
      return success({ session });
    }
    if (path === "/auth/me" && isSignedIn) return success(hanta);
    return refusal(401, "authenticationRequired");
  });
  await open("?redirect=%2Fcomptes%2Fprofil");

  await email.fill("noro@brevantil.test");
  await password.fill("secret");
  await button("Se connecter").click();
  await button("Retour").click();
  await expect.element(email).toHaveValue("noro@brevantil.test");
  await expect.element(password).toHaveValue("secret");

  await button("Se connecter").click();
  const code = page.getByRole("textbox", { name: "Code de votre application d’authentification" });
  await code.fill("12345");
  await button("Valider").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Le code doit contenir exactement six chiffres.");
  await expect.element(code).toHaveFocus();
  await userEvent.keyboard("0");
  await expect.element(code).toHaveValue("123450");

  await code.fill("123 450");
  await userEvent.keyboard("{Enter}");
  await expect.element(page.getByRole("alert")).toHaveTextContent("Ce code est incorrect.");
  await expect.element(code).toHaveFocus();
  await userEvent.keyboard("123456{Enter}");
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledWith("/comptes/profil", expect.anything()));
  expect(codes).toEqual(["123450", "123456"]);
});

test("what goes wrong is told, and what was typed stays", async () => {
  const answers = [
    () => refusal(401, "invalidCredentials", "L’adresse e-mail ou le mot de passe est incorrect."),
    () => Promise.reject(new TypeError("unreachable")),
  ];
  stubPlatform((request) =>
    pathOf(request) === "/auth/login"
      ? (answers.shift()?.() ?? refusal(500, "internalError"))
      : refusal(401, "authenticationRequired"),
  );
  await open("?passwordReset=success");
  await expect.element(page.getByText("Votre mot de passe a été réinitialisé.")).toBeVisible();
  await email.fill("hanta@brevantil.test");
  await button("Se connecter").click();
  await expect.element(password).toHaveFocus();

  await password.fill("faux");
  await button("Se connecter").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("L’adresse e-mail ou le mot de passe est incorrect.");
  await button("Se connecter").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Le serveur est momentanément inaccessible.");
  await expect.element(password).toHaveValue("faux");
  expect(navigate).not.toHaveBeenCalled();
});

test("what is no e-mail address is not sent, and the providers stand before the submit button", async () => {
  const requests = stubPlatform((request) =>
    pathOf(request) === "/auth/google/config"
      ? success({ enabled: true, clientId: "g" })
      : refusal(401, "authenticationRequired"),
  );
  await open();
  await expect.element(button("Continuer avec Google")).toBeVisible();
  const topOf = (name: string) => button(name).element().getBoundingClientRect().top;
  expect(topOf("Continuer avec Google")).toBeLessThan(topOf("Se connecter"));

  await email.fill("abc");
  await password.fill("secret");
  await button("Se connecter").click();
  await expect.element(email).toHaveAccessibleDescription("Saisissez une adresse email valide.");
  await expect.element(email).toHaveFocus();
  expect(requests.map(pathOf)).not.toContain("/auth/login");
});

test("a signed-in person is sent on, and never out of the application", async () => {
  stubPlatform(() => success(hanta));
  await open("?redirect=%2F%2Fevil.example");
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledWith("/", expect.anything()));
});

test("an account made with Google leads to its summary, not where the page sends a signed-in person", async () => {
  const registration = {
    challengeId: "g1",
    email: hanta.email,
    nomSuggere: null,
    prenomSuggere: null,
    expiration: "2099",
  };
  const answers: Record<string, () => Response> = {
    "/auth/google/config": () => success({ enabled: true, clientId: "g" }),
    "/auth/google": () => success({ status: "requiresRegistration", challenge: registration }),
    "/auth/google/register": () => {
      answers["/auth/me"] = () => success(hanta);
      return success({ status: "login", login: { requiresTwoFactor: false, authentication: { session } } });
    },
  };
  const requests = stubPlatform((request) => answers[pathOf(request)]?.() ?? refusal(401, "authenticationRequired"));
  await open();

  await email.fill("hanta@brevantil.test");
  await button("Continuer avec Google").click();
  await button("Annuler").click();
  await expect.element(email).toHaveValue("hanta@brevantil.test");
  await button("Continuer avec Google").click();
  await expect.element(email).not.toBeInTheDocument();
  await page.getByRole("textbox", { name: "Téléphone" }).fill("0341200011");
  await button("Créer mon compte").click();
  await vi.waitFor(() => expect(navigate).toHaveBeenCalled());

  // The summary is still on its way, and the person comes back to the window.
  window.dispatchEvent(new Event("focus"));
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(navigate.mock.calls.map(([path]) => path)).toEqual(["/inscriptions/resume"]);
  expect(requests.map(pathOf)).not.toContain("/auth/login");
});
