/*
 * Lays people out as a row of links to their profiles, each with a photo, a name and, if given, a
 * role. An empty list yields false, which React renders as nothing, so callers needn't check for
 * it and no lone heading remains.
 */
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { WorkRow } from "../catalogue/WorkGrid";
import { PersonPhoto } from "../personnes/PersonPhoto";
import type { MediathequeImageSource } from "../records/catalogue";
import { WorkSection } from "./WorkSection";

/**
 * The fields other than personId, name and role are gathered by a rest pattern and handed to
 * PersonPhoto, so a field added here reaches that component as well.
 */
type Person = {
  personId: number;
  name: string;
  role?: string;
  photoUrl: string | null;
  photoSource: MediathequeImageSource | null;
};

type PeopleStripProps = {
  titre: string;
  /**
   * The same person may appear twice, so keys join id and position: person 12 at positions 0 and 3
   * gets "12:0" and "12:3".
   */
  people: readonly Person[];
  /** The kind of profile to which the people lead. */
  profile?: "acteurs" | "createurs";
};

/** People with their photos; nothing without anybody. */
export const PeopleStrip = ({ titre, people, profile = "acteurs" }: PeopleStripProps) =>
  people.length > 0 && (
    <WorkSection titre={titre}>
      <WorkRow>
        {/* One person can have several roles in a work. */}
        {people.map(({ personId, name, role, ...photo }, index) => (
          <WorkspaceLink
            key={`${personId}:${index}`}
            href={`/espace/mediatheques/${profile}/detail/${personId}`}
            className="group flex flex-col rounded-card"
          >
            <PersonPhoto decorative person={{ nom: name, ...photo }} className="mb-2 size-35 rounded-card text-4xl" />
            <strong className="wrap-anywhere font-semibold group-hover:underline">{name}</strong>
            {role && <span className="wrap-anywhere text-muted text-sm">{role}</span>}
          </WorkspaceLink>
        ))}
      </WorkRow>
    </WorkSection>
  );
