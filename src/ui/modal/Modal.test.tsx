import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { type ReactNode, StrictMode, useState } from "react";
import { afterEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { MenuModal } from "../menu/MenuModal";
import { confirmWithDialog } from "./confirmWithDialog";
import { HideableContent } from "./HideableContent";
import { Modal } from "./Modal";

afterEach(() => history.replaceState(null, "", "/"));

const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

const Dialog = ({ titre, children }: { titre: string; children?: ReactNode }) => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        {titre}
      </button>
      <Modal
        open={isOpen}
        titre={titre}
        onClose={() => setIsOpen(false)}
        actions={
          <button type="button" onClick={() => setIsOpen(false)}>
            Quitter {titre}
          </button>
        }
      >
        {children}
      </Modal>
    </>
  );
};

test("the page stands still until the last dialog closes, then is where it was", async () => {
  const Dialogs = ({ open }: { open: string }) => (
    <StrictMode>
      <div style={{ height: 3000 }} />
      {["A", "B"].map((name) => (
        <Modal key={name} open={open.includes(name)} titre={name} onClose={() => {}} actions={null}>
          {name}
        </Modal>
      ))}
    </StrictMode>
  );
  const { rerender } = await renderInEspace(<Dialogs open="" />);
  scrollTo(0, 600);
  const { dataset, style, classList } = document.body;

  await rerender(<Dialogs open="A" />);
  await rerender(<Dialogs open="AB" />);
  expect(dataset).toMatchObject({ modalOpenCount: "2", modalScrollY: "600" });
  expect(style.top).toBe("-600px");

  await rerender(<Dialogs open="B" />);
  expect(classList).toContain("modal-open");
  await rerender(<Dialogs open="" />);
  expect(scrollY).toBe(600);
  expect([dataset.modalOpenCount, dataset.modalScrollY, style.position]).toEqual([undefined, undefined, ""]);
  expect(classList).not.toContain("modal-open");

  await rerender(<Dialogs open="A" />);
  history.pushState(null, "", "/une-autre-page");
  await rerender(<Dialogs open="" />);
  expect(scrollY).toBe(0);
});

test("dialogs keep the focus and give it back to what opened them, Escape or not", async () => {
  await renderInEspace(
    <Dialog titre="Nouveau contact">
      <input aria-label="Nom" />
      <Dialog titre="Adresse">Antananarivo</Dialog>
    </Dialog>,
  );
  await press("Nouveau contact");
  await expect.element(page.getByLabelText("Nom")).toHaveFocus();
  const dialog = page.getByRole("dialog").element();
  for (let step = 0; step < 6; step++) {
    await userEvent.tab();
    expect(dialog.contains(document.activeElement)).toBe(true);
  }

  await press("Adresse");
  await userEvent.keyboard("{Escape}");
  await press("Quitter Adresse");
  await expect.element(page.getByRole("button", { name: "Adresse" })).toHaveFocus();
  await press("Quitter Nouveau contact");
  await expect.element(page.getByRole("button", { name: "Nouveau contact" })).toHaveFocus();
});

test("a dialog gives the focus back as it goes, before an action that closed it looks where the focus is", async () => {
  await renderInEspace(<Dialog titre="Nouveau dépôt" />);
  await press("Nouveau dépôt");
  await expect.element(page.getByRole("dialog")).toHaveFocus();
  page
    .getByRole("button", { name: "Quitter Nouveau dépôt" })
    .element()
    .dispatchEvent(new MouseEvent("click", { bubbles: true }));
  // No timer nor frame passes meanwhile.
  for (let step = 0; step < 10; step++) await null;
  expect(document.activeElement).toBe(page.getByRole("button", { name: "Nouveau dépôt" }).element());
});

test("a menu stands over the dialog where it opens, and the confirmation that it asks for over both", async () => {
  const answers: boolean[] = [];
  const ask = async () => answers.push(await confirmWithDialog({ title: "Supprimer ?", text: "C’est définitif." }));
  await renderInEspace(
    <Dialog titre="Facture">
      <MenuModal items={[{ label: "Supprimer", onClick: ask }]} />
    </Dialog>,
  );
  await press("Facture");

  for (const leave of [() => press("Annuler"), () => userEvent.keyboard("{Escape}"), () => press("Confirmer")]) {
    // Playwright presses only what nothing covers.
    await press("Actions");
    await page.getByRole("menuitem").click();
    await expect.element(page.getByRole("dialog", { name: "Supprimer ?" })).toBeVisible();
    await leave();
    await expect.element(page.getByRole("button", { name: "Actions" })).toHaveFocus();
  }
  expect(answers).toEqual([false, false, true]);
  await expect.element(page.getByRole("dialog", { name: "Facture" })).toBeVisible();
});

test("a dialog hidden with its page frees the rest of the screen, and comes back with what was typed", async () => {
  const Screen = ({ hidden }: { hidden: boolean }) => (
    <>
      <input aria-label="Ailleurs" />
      <HideableContent hidden={hidden}>
        <Dialog titre="Nouveau dépôt">
          <input aria-label="Nom" />
        </Dialog>
      </HideableContent>
    </>
  );
  const { rerender } = await renderInEspace(<Screen hidden={false} />);
  await press("Nouveau dépôt");
  await page.getByLabelText("Nom").fill("Réserve");

  await rerender(<Screen hidden />);
  await expect.element(page.getByLabelText("Nom")).not.toBeVisible();
  expect(document.body.classList).not.toContain("modal-open");
  // Found by its role only without aria-hidden, and clicked only when nothing covers it.
  await page.getByRole("textbox", { name: "Ailleurs" }).click();
  await expect.element(page.getByLabelText("Ailleurs")).toHaveFocus();

  await rerender(<Screen hidden={false} />);
  await expect.element(page.getByRole("textbox", { name: "Nom" })).toHaveValue("Réserve");
  await expect.element(page.getByLabelText("Nom")).toHaveFocus();
  expect(document.body.dataset.modalOpenCount).toBe("1");
  await expect.element(page.getByRole("textbox", { name: "Ailleurs" })).not.toBeInTheDocument();
  await page.getByLabelText("Nom").click();
});

test("no content widens a dialog", async () => {
  await page.viewport(360, 740);
  await renderInEspace(
    <Dialog titre="Profil">
      <fieldset>
        <p style={{ width: 900 }}>Large</p>
      </fieldset>
    </Dialog>,
  );
  await press("Profil");
  await expect.element(page.getByRole("button", { name: "Fermer" })).toBeInViewport({ ratio: 1 });
  expect(page.getByRole("dialog").element().clientWidth).toBeLessThanOrEqual(360);
});
