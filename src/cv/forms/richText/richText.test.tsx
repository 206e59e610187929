import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { CvRichTextEditor } from "./CvRichTextEditor";

const openField = async (stored: string) => {
  const reported = vi.fn<(html: string) => void>();
  const Owner = () => {
    const [value, setValue] = useState(stored);
    const onChange = (html: string) => {
      reported(html);
      setValue(html);
    };
    return (
      <>
        <span id="label">Profil</span>
        <CvRichTextEditor labelId="label" value={value} onChange={onChange} />
        <button type="button" onClick={() => setValue("Venu\nd’ailleurs")}>
          Remplacer
        </button>
      </>
    );
  };
  await render(<Owner />);
  return { field: page.getByRole("textbox"), expectHtml: () => expect.poll(() => reported.mock.lastCall?.[0]) };
};

const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

test.for<[string, string?]>([
  ['<p data-align="center">A <em><strong>b</strong></em></p>'],
  ['<ul data-list-style="square"><li data-align="right"><u>a</u></li></ul><p></p><p>R&amp;D &lt; 3</p>'],
  ["<ol><li>a</li><li>b</li></ol>"],
  ["x\r\ny", "<p>x</p><p>y</p>"],
  ["a<b et c", "<p>a&lt;b et c</p>"],
  ["<p>&nbsp;\u200b</p>", ""],
  ["<p>a<br>b</p>\n<p>c <span>d</span></p>", "<p>a<br>b</p><p>c d</p>"],
  ["<p>a</p><li>b</li><li>c</li><p>d</p>", '<p>a</p><ul data-list-style="disc"><li>b</li><li>c</li></ul><p>d</p>'],
  ["<ul><li>a</li><p>b</p></ul>", '<ul data-list-style="disc"><li>a</li><li>b</li></ul>'],
  ['<div data-align="right">a<div>b</div></div>', '<p data-align="right">a</p><p data-align="right">b</p>'],
  [
    "<ul>\n<li>a<ol><li>b</li></ol></li>\n</ul>",
    '<ul data-list-style="disc"><li><p>a</p><ol><li>b</li></ol></li></ul>',
  ],
  ["R&amp;D en <b>gras</b>", "<p>R&amp;D en <b>gras</b></p>"],
  ['<p onclick="alert(1)">a<img src="x" onerror="alert(1)"><script>alert(1)</script></p>', "<p>a</p>"],
])("the stored value %j comes back whole", async ([stored, written = stored]) => {
  const { expectHtml } = await openField(stored);
  await expectHtml().toBe(written);
});

test("the toolbar formats at the caret and leaves it in the field", async () => {
  const { field, expectHtml } = await openField("");
  await field.click();
  await userEvent.keyboard("a<b ");
  await press("Gras");
  await userEvent.keyboard("c{Control>}i{/Control}d");
  await press("Centrer");
  const text = "a&lt;b <strong>c</strong><em><strong>d</strong></em>";
  await expectHtml().toBe(`<p data-align="center">${text}</p>`);

  await press("Aligner à gauche");
  await press("Type de puce");
  await page.getByRole("menuitem", { name: "Puce cercle" }).click();
  await expectHtml().toBe(`<ul data-list-style="circle"><li>${text}</li></ul>`);
  await expect.element(field).toHaveFocus();
  await press("Liste à puces");
  await expectHtml().toBe(`<p>${text}</p>`);
});

test.for(["{Enter}", "{Backspace}"])("%s in an empty item ends the list", async (key) => {
  const { field, expectHtml } = await openField('<ul data-list-style="disc"><li>a</li></ul>');
  await field.click();
  await userEvent.keyboard(`{End}{Enter}${key}b`);
  await expectHtml().toBe('<ul data-list-style="disc"><li>a</li></ul><p>b</p>');
});

test("a value from outside replaces the document around the caret, and undo doesn’t reach behind it", async () => {
  const { field, expectHtml } = await openField("");
  await field.click();
  await userEvent.keyboard("Venu");
  // The focus stays in the field.
  page
    .getByRole("button", { name: "Remplacer" })
    .element()
    .dispatchEvent(new MouseEvent("click", { bubbles: true }));
  await expectHtml().toBe("<p>Venu</p><p>d’ailleurs</p>");
  await userEvent.keyboard("{Control>}z{/Control}e");
  await expect.element(field).toHaveTextContent("Venued’ailleurs");
});
