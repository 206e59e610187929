import { type EditorRef, EmailEditor } from "react-email-editor";
import { type EmailWidget, type EmailWidgetProps, widgetHeight } from "./emailWidget";

type HostedEditor = NonNullable<EditorRef["editor"]>;
type HostedDesign = Parameters<HostedEditor["loadDesign"]>[0];

const toWidget = (editor: HostedEditor): EmailWidget => ({
  // A stored design is one that this editor exported.
  loadDesign: (design) => editor.loadDesign(design as HostedDesign),
  exportHtml: () => new Promise((resolve) => editor.exportHtml(({ design, html }) => resolve({ design, html }))),
});

/** The hosted editor, which fetches its own script when it mounts. It has a least width, so it scrolls on a phone. */
const HostedEmailWidget = ({ mergeTags, projectId, onReady, onEdit }: EmailWidgetProps) => (
  <div className="overflow-x-auto rounded-card border border-line">
    <EmailEditor
      minHeight={widgetHeight}
      options={{ displayMode: "email", mergeTags, projectId }}
      onReady={(editor) => {
        editor.addEventListener("design:updated", () => editor.saveDesign(onEdit));
        onReady(toWidget(editor));
      }}
    />
  </div>
);

export default HostedEmailWidget;
