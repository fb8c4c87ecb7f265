import { useState } from "react";
import { Card } from "@/ui/content/Card";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import type { MadeVideo } from "./madeVideo";
import { texts } from "./texts";

export type PublicWords = Pick<MadeVideo, "title" | "description">;

interface PublicTextsProps {
  words: PublicWords;
  language: MadeVideo["language"];
  onChange: (words: PublicWords) => void;
}

/** The words that go out with a video or a picture, so that nobody publishes them unseen, or with a mistake. */
export function PublicTexts({ words: { title, description }, language, onChange }: PublicTextsProps) {
  const [isOneText] = useState(description === title);
  return (
    <Card variant="inset" padding="sm" className="flex flex-col gap-2 text-left">
      <p className="text-muted text-xs">{texts.willBePublic[language]}</p>
      <Input
        aria-label={texts.title[language]}
        maxLength={LONGEST.posts.title}
        value={title}
        onChange={({ target }) =>
          onChange({ title: target.value, description: isOneText ? target.value : description })
        }
      />
      {!isOneText && description !== null && (
        <Textarea
          rows={2}
          aria-label={texts.description[language]}
          maxLength={LONGEST.posts.description}
          value={description}
          onChange={({ target }) => onChange({ title, description: target.value })}
        />
      )}
    </Card>
  );
}
