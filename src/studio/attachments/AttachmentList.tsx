/*
 * Lists the files attached to a task, with a button to add more, and a role select and a remove
 * button for each file. The data and the functions that change it come in together as the result
 * of useAttachments, so the list keeps no state of its own and passes the user's actions on. The
 * rules in that result set which files the picker accepts and which roles can be chosen.
 */
import { Paperclip, X } from "lucide-react";
import { useRef } from "react";
import { ownMedia } from "@/core/backend/ownMedia";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Select } from "@/ui/forms/Select";
import { QueryView } from "@/ui/frame/QueryView";
import type { Attachment } from "./api";
import { attachmentKindIcon, shownRole } from "./attachmentRules";
import { texts } from "./texts";
import type { useAttachments } from "./useAttachments";

function Thumbnail({ file: { file_type, file_url } }: { file: Attachment }) {
  // An image is shown only if ownMedia gives an address for it. Without one, and for other kinds
  // of file, the tile shows an icon and the type.
  const picture = file_type === "image" && ownMedia(file_url);
  if (picture) return <img src={picture} alt="" className="size-11 shrink-0 rounded-control object-cover" />;
  const Icon = attachmentKindIcon(file_type);
  return (
    <span className="flex h-11 min-w-11 shrink-0 flex-col items-center justify-center rounded-control bg-fill px-1 text-2xs text-muted uppercase">
      <Icon aria-hidden className="size-4" />
      {file_type}
    </span>
  );
}

export function AttachmentList({
  label,
  attachments,
}: {
  label: string;
  /**
   * Typed by what the hook returns, so a change to the hook shows up here at compile time.
   */
  attachments: ReturnType<typeof useAttachments>;
}) {
  const t = useText();
  const { query, rules, uploading, upload, setRole, remove } = attachments;
  // The file input is hidden, and the button opens it by a click through this ref.
  const picker = useRef<HTMLInputElement>(null);
  const roles = Object.entries(rules.roles).map(([value, name]) => ({ value, label: t(name) }));

  return (
    <div className="flex flex-col gap-2">
      <div className="flex items-center justify-between gap-3">
        <p className="font-medium text-sm">{label}</p>
        <Button
          size="sm"
          variant="outline"
          icon={Paperclip}
          loading={uploading}
          className="shrink-0"
          onClick={() => picker.current?.click()}
        >
          {t(texts.addFile)}
        </Button>
        <input
          ref={picker}
          hidden
          multiple
          type="file"
          accept={rules.accept}
          onChange={({ target }) => {
            // The files are copied into an array first, because clearing the input on the next
            // line may empty its list.
            void upload([...(target.files ?? [])]);
            // Without this, picking the same file again would fire no change event, for instance
            // after it was removed from the list.
            target.value = "";
          }}
        />
      </div>
      <QueryView query={query} loading={<span />}>
        {(files) =>
          files.map((file) => (
            <div key={file.id} className="flex items-center gap-2">
              <Thumbnail file={file} />
              <div className="min-w-0 flex-1">
                <Select
                  aria-label={t(texts.role)}
                  options={roles}
                  value={shownRole(rules, file.role)}
                  onValueChange={(role) => setRole(file.id, role)}
                />
              </div>
              <IconButton label={t(texts.remove)} icon={X} onClick={() => remove(file)} />
            </div>
          ))
        }
      </QueryView>
    </div>
  );
}
