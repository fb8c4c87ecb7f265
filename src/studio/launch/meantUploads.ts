import { normalizeFullWidth } from "@/core/language/fullWidth";
import { toSimplified } from "../../../supabase/functions/_shared/catalogues/simplified";
import type { TaskType } from "../tasks/chatTask";

const SPEAKS_OF_UPLOADS =
  /附件|上传|按这个|参考|根据|利用|这些文件|我传的|我上传|这张|这些|attachment|uploaded|reference|based on/i;

/** "This year" and "speaker notes" speak of no document. */
const OTHER_WORDS =
  /\bthis (year|quarter|month|week|weekend|spring|summer|autumn|fall|winter|morning|evening|\w+day)\b|\bthese days\b|\bspeaker notes\b|[这那]个(月|季度|学期|星期|周末|[春夏秋冬]天)/gi;
/** Whoever has sent a document and then wants slides of "this" or of "my report" means it. */
const POINTS_AT_DOCUMENT =
  /\b(this|these|(of|from|turn|make|convert) (it|that)|attach\w*|upload\w*|pdf|docx?|word|excel|csv|(file|document|report|article|paper|thesis|essay|note)s?|cv)\b|r[eé]sum[eé]|based on|[这那][个份篇些]|附件|上传|我[传发]的|根据|参考|文件|文档|报告|论文|文章|表格|材料|资料|简历/i;
/** A picture stands in what is made of it, so it has to be named. */
const NAMES_PICTURE =
  /\b((this|these|that|those|my|attached|uploaded) ([\w'’]+ ){0,2}(photo|picture|pic|image|selfie|drawing)s?|attached|attachments?|uploaded|i('ve| have)? (just )?sent)\b|[这那][几些]?[张幅]|[用把](我的?|刚才的?)?(照片|图片|自拍)|我[传发]的|附件|上传/i;

/** Whoever has sent photos and then wants a video or slides of photos means these. */
const NAMES_PHOTO = /\b(photos?|selfies?)\b|照片|相片|自拍/i;

/** In other languages, whoever names a photo or a document hardly means another than the one they have just sent. */
const PHOTO_ELSEWHERE =
  /\bfotos?\b|fotoğraf|\b(cette|ces|ma|mes) photos?\b|写真[をでか]|사진|фото|صور|תמונ|รูป|ảnh/i;
const DOCUMENT_ELSEWHERE =
  /\b(documento|dokument|informe|relat[oó]rio|rapport|bericht)|レポート|문서|보고서|документ|отч[её]т|مستند|ملف|تقرير/i;

/** Which kinds of uploads the wish for a task speaks of. */
export function meantBy(wish: string, type: TaskType) {
  const text = toSimplified(normalizeFullWidth(wish));
  const others = SPEAKS_OF_UPLOADS.test(text);
  const pictures =
    NAMES_PICTURE.test(text) ||
    PHOTO_ELSEWHERE.test(text) ||
    (type === "image" && others) ||
    ((type === "video" || type === "ppt") && NAMES_PHOTO.test(text));
  const documents =
    type === "ppt" &&
    (POINTS_AT_DOCUMENT.test(text.replace(OTHER_WORDS, "")) || DOCUMENT_ELSEWHERE.test(text));
  return { documents, pictures, others };
}
