/*
 * Maps the icon names that the CV renderers use to Lucide icons and draws one by its name, so a
 * picture can be exchanged here without touching the callers.
 */
import {
  Award,
  BriefcaseBusiness,
  CalendarDays,
  CarFront,
  FileUser,
  Flag,
  Globe,
  GraduationCap,
  Heart,
  House,
  IdCard,
  Info,
  Lightbulb,
  Mail,
  MapPin,
  Phone,
  Sparkles,
  Star,
  UserRound,
} from "lucide-react";

const icons = {
  mail: Mail,
  phone: Phone,
  mapPin: MapPin,
  address: House,
  licence: CarFront,
  place: Globe,
  nationality: Flag,
  person: UserRound,
  civilStatus: Heart,
  identityCard: IdCard,
  calendar: CalendarDays,
  custom: Info,
  sparkles: Sparkles,
  profile: FileUser,
  diploma: GraduationCap,
  interest: Lightbulb,
  work: BriefcaseBusiness,
  award: Award,
  quality: Star,
};

/**
 * Derived from the table: a new entry is at once a valid name, and removing one makes its uses
 * fail type checking.
 */
export type CvIconName = keyof typeof icons;

/** A line icon in the current text colour, hidden from assistive technology. */
export const CvIcon = ({ name, size }: { name: CvIconName; size: number }) => {
  const Icon = icons[name];
  return <Icon size={size} strokeWidth={1.75} aria-hidden="true" />;
};
