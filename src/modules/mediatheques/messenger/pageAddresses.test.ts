/*
 * Pins down which addresses from a Page's profile may be followed or loaded, and what takes the
 * place of the others.
 */
import { expect, test } from "vitest";
import { facebookPageUrl, securePicture } from "./pageAddresses";

/**
 * What facebookPageUrl builds from the pageId "12" when it turns the profile's link down.
 */
const built = "https://www.facebook.com/12";

// The refused rows each break one rule: plain http, the right name as a mere prefix of another
// host, the right letters without a dot before them, another scheme, a relative path, no link.
test.each([
  ["https://www.facebook.com/cafe.reseau", "https://www.facebook.com/cafe.reseau"],
  ["https://facebook.com/cafe", "https://facebook.com/cafe"],
  ["http://www.facebook.com/cafe", built],
  ["https://facebook.com.exemple.test/", built],
  ["https://notfacebook.com/", built],
  ["javascript:alert(1)//facebook.com", built],
  ["/cafe", built],
  [undefined, built],
])("the link %s leads to %s", (link, address) => {
  expect(facebookPageUrl({ pageId: "12", profile: { link } })).toBe(address);
});

test("a picture loads over https only", () => {
  expect(securePicture("https://images.exemple.test/a.jpg")).toBe("https://images.exemple.test/a.jpg");
  for (const address of ["http://images.exemple.test/a.jpg", "data:image/svg+xml,<svg/>", "", undefined])
    expect(securePicture(address)).toBeUndefined();
});
