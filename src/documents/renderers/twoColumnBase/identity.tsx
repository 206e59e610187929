import type { ReactNode } from "react";
import type { CvRenderContext } from "@/documents/model/cvModel";
import { joinFilled } from "@/documents/model/cvText";
import type { CvContent } from "@/documents/records/cv";
import { type ContactRow, collectCustomFields, filledRows, identityTexts } from "../shared/infoRows";
import { nameStyle } from "../shared/nameStyle";
import { classes } from "./baseViews";

/**
 * Keeps the name to some three lines, its words whole. The style sheet gives its usual size, and a smaller
 * room where its letters are wide or spaced.
 */
const fittedNameStyle = (name: string) =>
  nameStyle(
    name.toUpperCase(),
    `min(var(--cv-name-size), ${Math.round(400 / name.length)}cqi)`,
    "var(--cv-name-room, 98cqi)",
  );

type IdentityOptions = {
  prefix: string;
  className: string;
  /** The name in several elements, instead of "first name, last name" as one text. */
  nameParts?: ReactNode;
  showsJob?: boolean;
};

/** The name above the job title, or null for a CV without them. A long name is set smaller. */
export const renderIdentity = (content: CvContent, options: IdentityOptions) => {
  const { prefix, className, nameParts, showsJob = true } = options;
  const texts = identityTexts(content);
  const name = joinFilled([texts.firstName, texts.lastName], " ");
  const job = showsJob ? texts.job : "";
  if (!name && !job) return null;
  return (
    <div className={`cv-base-identity ${className}`}>
      {name && (
        <div className={classes(prefix, "name")} style={fittedNameStyle(name)}>
          {nameParts ?? name}
        </div>
      )}
      {job && <div className={classes(prefix, "job")}>{job}</div>}
    </div>
  );
};

/** The filled contact rows, in two lists: how to reach the person, and who they are. */
export const contactRows = ({ cv, champsOptionnels }: CvRenderContext, labelSeparator: string) => {
  const texts = identityTexts(cv.content, cv.render.dates.birthDateFormat);
  return {
    reachRows: filledRows<ContactRow>([
      { icon: "phone", value: texts.phones },
      { icon: "mail", value: texts.email },
      { icon: "mapPin", value: texts.address },
    ]),
    personalRows: filledRows<ContactRow>([
      { icon: "calendar", value: joinFilled([texts.birthDate, texts.birthPlace], " - ") },
      { icon: "licence", value: texts.licence },
      { icon: "nationality", value: texts.nationality },
      { icon: "person", value: texts.sex },
      { icon: "civilStatus", value: texts.civilStatus },
      { icon: "identityCard", value: texts.identityCard },
      ...collectCustomFields(cv.content, champsOptionnels).map(
        ({ label, value }): ContactRow => ({ icon: "custom", value: `${label}${labelSeparator}${value}` }),
      ),
    ]),
  };
};
