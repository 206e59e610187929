import { expect, test } from "vitest";
import { splitLetterParagraphs } from "./splitLetterParagraphs";

test.each([
  [" \n ", []],
  ["A\r\n\r\nB\nC < D", ["<p>A</p>", "<p>B<br>C &lt; D</p>"]],
  ["<p>A</p> <ul><li>B</li></ul>", ["<p>A</p>", "<ul><li>B</li></ul>"]],
  [
    "Bonjour <strong>Marie</strong>, merci<p>Suite</p>",
    ["<p>Bonjour <strong>Marie</strong>, merci</p>", "<p>Suite</p>"],
  ],
  ["<script>alert(1)</script>", []],
  ["Écrivez à <lova@example.mg>", ["<p>Écrivez à &lt;lova@example.mg&gt;</p>"]],
])("the paragraphs of %j", (text, paragraphs) => expect(splitLetterParagraphs(text)).toEqual(paragraphs));
