/*
 * Runs a table of letter texts through splitLetterParagraphs and compares the resulting arrays
 * exactly, order and markup included. The rows cover blank input, plain text cut at blank lines,
 * loose text beside blocks, and angle brackets that are no rich-text tags and must come out
 * escaped.
 */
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
  ["<script>alert(1)</script>", ["<p>&lt;script&gt;alert(1)&lt;/script&gt;</p>"]],
  ["Écrivez à <lova@example.mg>", ["<p>Écrivez à &lt;lova@example.mg&gt;</p>"]],
  [
    "En <video> et <canvas>, puis\n\nList<String>",
    ["<p>En &lt;video&gt; et &lt;canvas&gt;, puis</p>", "<p>List&lt;String&gt;</p>"],
  ],
  ["<p>En <video> et</p><p>la suite</p>", ["<p>En &lt;video&gt; et</p>", "<p>la suite</p>"]],
])("the paragraphs of %j", (text, paragraphs) => expect(splitLetterParagraphs(text)).toEqual(paragraphs));
