/*
 * Checks which kinds of uploads meantBy finds in a wish, in several languages. A row holds the
 * task type, the wish and the kinds expected, and an empty list stands for a wish that speaks of
 * no upload sent. The rows with near misses matter as much as the hits, since a pattern widened
 * for one language can start to match them.
 */
import { expect, test } from "vitest";
import { meantBy } from "./meantUploads";

// "Make slides of this for this Friday" expects documents: "this Friday" is removed first, and the
// "this" that is left still points at one.
test.each([
  ["ppt", "Make a presentation based on this PDF", ["documents"]],
  ["ppt", "把我刚才发的报告做成PPT", ["documents"]],
  ["ppt", "Make slides with these photos and my report", ["documents", "pictures"]],
  ["ppt", "Make slides about bees", []],
  ["ppt", "Make slides about this year's fashion, with speaker notes", []],
  ["ppt", "Make slides of this for this Friday", ["documents"]],
  ["ppt", "做一个关于这个夏天的PPT", []],
  ["video", "Make a video from this photo", ["pictures"]],
  ["video", "Make a video with my dog's photo", ["pictures"]],
  ["video", "用这张照片做个视频", ["pictures"]],
  ["video", "用這張照片做一支影片", ["pictures"]],
  ["video", "Make a video of grandpa's old photos", ["pictures"]],
  ["video", "Make a video of our wedding pictures", ["pictures"]],
  ["video", "Make a photo-realistic video of a girl taking selfies", []],
  ["ppt", "把爷爷的照片做成幻灯片", ["pictures"]],
  ["ppt", "Make slides about Paris, no photos", []],
  ["ppt", "Make slides about Paris, don't use my photos", []],
  ["ppt", "做一份關於巴黎的簡報，不要放照片", []],
  ["video", "Make a video from my photo shoot", ["pictures"]],
  ["image", "Draw a cat like a photo", []],
  ["video", "この写真で動画を作って", ["pictures"]],
  ["video", "Haz un vídeo con esta foto", ["pictures"]],
  ["video", "Haz un vídeo de un gato", []],
  ["ppt", "حوّل هذا التقرير إلى عرض تقديمي", ["documents"]],
  ["video", "Make a video based on Hamlet", []],
  ["image", "Draw a watercolor of this photo", ["pictures"]],
  ["image", "画一张图片，参考我上传的", ["pictures"]],
  ["image", "Draw a picture of a cat", []],
  ["image", "Crea una foto de un gato", []],
  ["image", "ارسم صورة قطة", []],
  ["image", "고양이 사진 만들어줘", []],
  ["image", "Haz una acuarela de esta foto", ["pictures"]],
  ["image", "حوّل هذه الصورة إلى رسم", ["pictures"]],
  ["image", "用油画风格画张图片", []],
] as const)("a wish for a task of the type %s, '%s', means %j", (type, wish, kinds) => {
  const { documents, pictures } = meantBy(wish, type);
  // The flags become names in a fixed order, so a row with both kinds has to list "documents"
  // before "pictures".
  expect([documents && "documents", pictures && "pictures"].filter(Boolean)).toEqual(kinds);
});
