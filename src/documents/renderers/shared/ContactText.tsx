import { Fragment } from "react";

/** A long e-mail address breaks behind its "@" rather than before its last letter. */
export const ContactText = ({ text }: { text: string }) =>
  text.split(/(?<=@)/).map((part, index) => (
    <Fragment key={index}>
      {index > 0 && <wbr />}
      {part}
    </Fragment>
  ));
