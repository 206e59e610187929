import type { ComponentProps } from "react";
import "./cvPage.css";

/** The outer block of an atom. It brings the style sheet that all models share. */
export const CvAtomBlock = (props: ComponentProps<"div">) => <div {...props} />;
