/*
 * Lets the owner type a picture's address or upload a file, and either way hands the text to
 * `onChange`. The value lives in the form, not here. A finished upload replaces whatever was in
 * the field with the stored file's address.
 */
import { useMutation } from "@tanstack/react-query";
import { ImageUp } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { ownMedia } from "@/core/backend/ownMedia";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Input } from "@/ui/forms/Input";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { Cover } from "../catalog/Cover";
import { storeCreatorFile } from "./api";
import { assetTexts, settingsTexts as texts } from "./texts";

interface ShopPictureInputProps {
  /**
   * Becomes the first folder of the stored file's path.
   */
  ownerId: string;
  /** The mutation key of the form's uploads, which its save waits for. */
  uploadKey: string[];
  uploadLabel: Text;
  /**
   * The text as typed, spaces included; an empty string means no picture.
   */
  value: string;
  onChange: (address: string) => void;
}

/** A picture's address. Only stored pictures are drawn, so it offers to store one, and warns of any other. */
export function ShopPictureInput({
  ownerId,
  uploadKey,
  uploadLabel,
  value,
  onChange,
}: ShopPictureInputProps) {
  const t = useText();
  // The form counts running mutations under this key, so dropping the key would let it save before
  // the new address has arrived.
  const upload = useMutation({
    mutationKey: uploadKey,
    mutationFn: (file: File) => storeCreatorFile(ownerId, file),
    onSuccess: (address) => onChange(address),
    onError: (error) => toast.error(t(assetTexts.uploadFailed(explainFailure(error)))),
  });
  const chooser = useFileChooser({ accept: "image/*" }, upload.mutate);
  const address = value.trim();
  // Decides between the two outcomes: a stored address gets a preview in the field, any other
  // non-empty one the warning. An empty field gets neither.
  const isStored = ownMedia(address) !== null;

  return (
    <>
      {chooser.input}
      <Input
        inputMode="url"
        placeholder="https://..."
        value={value}
        onChange={(event) => onChange(event.target.value)}
        prefix={isStored && <Cover url={address} kind="image" placeholder="" className="w-7 rounded-md" />}
        suffix={
          <IconButton
            label={t(uploadLabel)}
            icon={ImageUp}
            size="sm"
            loading={upload.isPending}
            onClick={chooser.choose}
          />
        }
      />
      {address && !isStored && <p className="text-warning text-xs">{t(texts.ownPicturesOnly)}</p>}
    </>
  );
}
