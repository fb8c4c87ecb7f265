/*
 * Holds the fixed list of creation kinds, from which the page draws its tabs and the API takes the
 * table to read and write. A further entry adds a tab without any change to the page.
 */
import { BookOpen, Clapperboard, Image, Music, ScrollText, Video } from "lucide-react";

export const CREATION_KINDS = [
  {
    key: "image",
    label: { en: "Image", zh: "图片" },
    icon: Image,
    placeholder: "🖼️",
    table: "creator_images",
    accept: "image/*",
  },
  {
    key: "video",
    label: { en: "Video", zh: "视频" },
    icon: Video,
    placeholder: "🎬",
    table: "creator_videos",
    accept: "video/*",
  },
  {
    key: "film",
    label: { en: "Film", zh: "电影" },
    icon: Clapperboard,
    placeholder: "🎞️",
    table: "creator_films",
    accept: "video/*",
  },
  {
    key: "music",
    label: { en: "Music", zh: "音乐" },
    icon: Music,
    placeholder: "🎵",
    table: "creator_music",
    accept: "audio/*",
  },
  {
    key: "novel",
    label: { en: "Novel", zh: "小说" },
    icon: BookOpen,
    placeholder: "📖",
    table: "creator_novels",
    accept: "application/pdf,text/plain,application/epub+zip",
  },
  {
    key: "patent",
    label: { en: "Patent", zh: "专利" },
    icon: ScrollText,
    placeholder: "📜",
    table: "creator_patents",
    accept: "application/pdf,image/*",
  },
] as const;

/**
 * A union of the exact entries, thanks to `as const`: `table` stays one of six literal names
 * instead of widening to string.
 */
export type CreationKind = (typeof CREATION_KINDS)[number];
