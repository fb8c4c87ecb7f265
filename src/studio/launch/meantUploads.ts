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
const NAMES_PHOTO =
  /\b(photos?|selfies?|(our|his|her|their|the|\w+['’]s) (\w+ )?(pictures|pics))\b|照片|相片|自拍/i;
/** "Photo-realistic", "taking selfies" and "no photos" speak of none that was sent. */
const OTHER_PHOTOS =
  /\bphoto[- ]?(realis\w+|studio|(?<!\b(my|our) photo[- ]?)shoot|booth|editing)\b|\b(no|takes|taking|to take|lots of|many|more) ((a|any|some|good|nice) )?(photo|selfie)s?\b|多[放配加]照片|拍照片|照片级/gi;
const WITHOUT_PHOTOS =
  /\b(without|(don['’]?t|do not) (use|add|include|want|need)) ((using|any|my|the|these|those|of) ){0,3}(photo|picture|selfie|pic|image)s?\b|((?<!要)不([要用]|需要|(?=[放配加]))|(?<!特)别|没有)[放配加用有]?(我的?|这些|任何)?照片/gi;

/** In other languages, whoever names a photo or a document hardly means another than the one they have just sent. */
const PHOTO_ELSEWHERE =
  /\bfotos?\b|fotoğraf|\b(cette|ces|ma|mes) photos?\b|写真[をでか]|사진|фото|صور|תמונ|รูป(?!แบบ)|ảnh(?! hưởng)/i;
/** What is to be drawn is called a photo, too: "crea una foto de un gato". */
const THIS_PHOTO_ELSEWHERE =
  /\b(d?est[ae]s?|d?essas?|mis?|minhas?|dies\w*|mein\w*|questa|mia|cette|ces|ma|mes|bu) (fotos?\b|photos?\b|fotoğraf)|(この|私の)写真|(?<![가-힣])(이|내|제) ?사진|(эт|мо)[а-яё]{1,3} фото|هذه الصور|صورتي|תמונה (הזאת|הזו|שלי)|รูป(ภาพ)?นี้|ảnh (này|của tôi)/i;
const DOCUMENT_ELSEWHERE =
  /\b(documento|dokument|informe|relat[oó]rio|rapport|bericht)|レポート|문서|보고서|документ|отч[её]т|مستند|ملف|تقرير/i;

/** Which kinds of uploads the wish for a task speaks of. */
export function meantBy(wish: string, type: TaskType) {
  const text = toSimplified(normalizeFullWidth(wish));
  const others = SPEAKS_OF_UPLOADS.test(text);
  const ofPhotos = text.replace(OTHER_PHOTOS, "").replace(WITHOUT_PHOTOS, "");
  const pictures =
    NAMES_PICTURE.test(ofPhotos) ||
    (type === "image" ? others || THIS_PHOTO_ELSEWHERE.test(text) : PHOTO_ELSEWHERE.test(text)) ||
    ((type === "video" || type === "ppt") && NAMES_PHOTO.test(ofPhotos));
  const documents =
    type === "ppt" &&
    (POINTS_AT_DOCUMENT.test(text.replace(OTHER_WORDS, "")) || DOCUMENT_ELSEWHERE.test(text));
  return { documents, pictures, others };
}
