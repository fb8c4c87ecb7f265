/** A text of the development data in the languages of its users. */
type Translations = Record<"en" | "zh" | "es" | "ja", string>;

// biome-ignore format: a text to a line, in its own language first
const TEXTS: Translations[] = [
  // Chats
  { en: "Hi Wei! I land in Shanghai on Thursday. Still up for dinner?", zh: "嗨，小伟！我周四到上海，晚饭还约吗？", es: "¡Hola, Wei! Llego a Shanghái el jueves. ¿Sigue en pie la cena?", ja: "やあ、ウェイ！木曜に上海に着くよ。夕食の約束はまだ大丈夫？" },
  { zh: "当然！我知道一家很棒的小笼包店，就在外滩附近。", en: "Of course! I know a great soup dumpling place, right by the Bund.", es: "¡Claro! Conozco un sitio estupendo de xiaolongbao, junto al Bund.", ja: "もちろん！外灘の近くにおいしい小籠包の店を知ってるよ。" },
  { en: "Perfect, I've been dreaming about those for a year 🥟", zh: "太好了，我想这一口想了一年了 🥟", es: "Perfecto, llevo un año soñando con ellos 🥟", ja: "最高、一年ずっと夢見てたんだ 🥟" },
  { zh: "位子订好了，周四晚上七点见！", en: "The table is booked. See you on Thursday at seven!", es: "Mesa reservada. ¡Nos vemos el jueves a las siete!", ja: "席を予約したよ。木曜の夜七時に会おう！" },
  { es: "¡Hola Alice! ¿Pudiste ver los bocetos del cartel?", en: "Hi Alice! Did you get to see the sketches for the poster?", zh: "嗨，Alice！海报的草图你看了吗？", ja: "こんにちは、アリス！ポスターの下書きは見てくれた？" },
  { en: "Just did. The second one is my favourite, the colours really sing.", zh: "刚看完。我最喜欢第二张，颜色太美了。", es: "Acabo de verlos. El segundo es mi favorito, los colores cantan.", ja: "いま見たよ。二枚目がいちばん好き、色がとても生きてる。" },
  { es: "¡El mío también! Te mando la versión final el lunes.", en: "Mine too! I'll send you the final version on Monday.", zh: "我也是！周一把定稿发给你。", ja: "私も！月曜に完成版を送るね。" },
  { en: "Welcome to Zumi! Write in your own language, and friends read it in theirs.", zh: "欢迎来到 Zumi！用你的语言写，朋友会用他们的语言读到。", es: "¡Te damos la bienvenida a Zumi! Escribe en tu idioma y tus amigos lo leerán en el suyo.", ja: "Zumiへようこそ！自分の言葉で書けば、友だちは自分の言葉で読めます。" },
  { en: "Thanks Olivia, that's going to come in handy.", zh: "谢谢 Olivia，这个会很有用。", es: "Gracias, Olivia, me va a venir muy bien.", ja: "ありがとう、オリビア。とても役に立ちそう。" },
  { en: "Flights are booked: April 3 to 10! Who's in charge of where we sleep?", zh: "机票订好了：4 月 3 日到 10 日！住宿谁来负责？", es: "Vuelos reservados: ¡del 3 al 10 de abril! ¿Quién se encarga de dónde dormimos?", ja: "飛行機を予約したよ、4月3日から10日まで！宿は誰が担当する？" },
  { ja: "任せて！鴨川の近くにいい町家を見つけたよ。", en: "Leave it to me! I found a lovely townhouse near the Kamo river.", zh: "交给我！我在鸭川附近找到了一栋很棒的町屋。", es: "¡Déjamelo a mí! He encontrado una casa tradicional preciosa cerca del río Kamo." },
  { es: "¡Qué emoción! Yo quiero ver el bosque de bambú.", en: "How exciting! I want to see the bamboo forest.", zh: "好激动！我想去看竹林。", ja: "わくわくする！私は竹林が見たい。" },
  { zh: "我负责做美食攻略 🍜", en: "I'll plan where we eat 🍜", es: "Yo me encargo de la guía gastronómica 🍜", ja: "グルメ計画は僕に任せて 🍜" },
  { en: "Booked the house. Four futons and a tiny garden!", zh: "房子订好了。四床被褥，还有个小花园！", es: "Casa reservada. ¡Cuatro futones y un jardín diminuto!", ja: "家を予約したよ。布団四組と小さな庭つき！" },
  // Posts and their comments
  { zh: "黄山云海", en: "Sea of clouds on Huangshan", es: "Mar de nubes en Huangshan", ja: "黄山の雲海" },
  { zh: "早上五点爬上黄山，云海刚好漫过山腰。值了。", en: "Up Huangshan by five in the morning, just as the clouds rose past its waist. Worth it.", es: "A las cinco de la mañana en lo alto de Huangshan, justo cuando las nubes cubrían la ladera. Valió la pena.", ja: "朝五時に黄山へ。ちょうど雲海が山腹を越えるところだった。登ってよかった。" },
  { en: "Worth every step!", zh: "每一步都值得！", es: "¡Cada paso valió la pena!", ja: "一歩一歩に価値があるね！" },
  { ja: "いつか行ってみたい。", en: "I'd love to go there one day.", zh: "真想有一天也去看看。", es: "Me encantaría ir algún día." },
  { en: "Dusk from the ridge", zh: "山脊上的黄昏", es: "Atardecer desde la cresta", ja: "尾根からの夕暮れ" },
  { en: "Closed the laptop early and caught this from the ridge.", zh: "早早合上电脑，在山脊上拍到了这一幕。", es: "Cerré el portátil temprano y vi esto desde la cresta.", ja: "早めにパソコンを閉じて、尾根からこの景色を。" },
  { es: "¡Qué colores!", en: "What colours!", zh: "颜色太美了！", ja: "なんて色！" },
  { ja: "東京の夜", en: "Tokyo at night", zh: "东京之夜", es: "Tokio de noche" },
  { ja: "終電前の十分間、屋上から。", en: "Ten minutes before the last train, from a rooftop.", zh: "末班车前的十分钟，在屋顶上。", es: "Diez minutos antes del último tren, desde una azotea." },
  { es: "Tres días en el desierto de Sonora, sin señal y sin prisa.", en: "Three days in the Sonoran desert, with no signal and no hurry.", zh: "在索诺拉沙漠三天，没有信号，也不着急。", ja: "ソノラ砂漠で三日間、電波もなく、急ぐこともなく。" },
  { en: "Northern lights", zh: "北极光", es: "Auroras boreales", ja: "オーロラ" },
  { en: "Four cold nights of waiting, and then this.", zh: "在寒夜里等了四晚，终于等到了它。", es: "Cuatro noches frías de espera, y luego esto.", ja: "寒い夜を四晩待って、そしてこれ。" },
  { en: "A month of working across five languages", zh: "用五种语言工作的一个月", es: "Un mes trabajando en cinco idiomas", ja: "五つの言語で働いた一か月" },
  { en: "What I stopped apologising for once calls translated themselves.", zh: "通话能自动翻译之后，我不再为这些事道歉。", es: "De lo que dejé de disculparme cuando las llamadas se tradujeron solas.", ja: "通話が自動で訳されるようになって、謝らなくなったこと。" },
  { zh: "一把紫砂壶的二十道工序", en: "The twenty steps of a clay teapot", es: "Los veinte pasos de una tetera de arcilla", ja: "紫砂急須ができるまでの二十工程" },
  { zh: "从一块泥到第一泡茶，我跟着师傅记了整整一个月。", en: "From a lump of clay to the first brew, I took notes beside the master for a whole month.", es: "De un trozo de arcilla a la primera infusión: un mes entero tomando notas junto al maestro.", ja: "土の塊から最初の一煎まで、師匠について丸一か月記録した。" },
  { es: "Bolsa estampada a mano", en: "Hand-printed bag", zh: "手工印花布袋", ja: "手刷りのバッグ" },
  { es: "Lona gruesa, tirada de veinte piezas.", en: "Heavy canvas, an edition of twenty.", zh: "厚帆布，限量二十件。", ja: "厚手の帆布、限定二十点。" },
  { en: "Every post now has a share card", zh: "每条动态都有分享卡片了", es: "Cada publicación tiene ahora una tarjeta para compartir", ja: "すべての投稿に共有カードがつきました" },
  { en: "Save it as a picture: its QR code leads to the post and carries your number.", zh: "把它存成图片：二维码通向这条动态，并带着你的号码。", es: "Guárdala como imagen: su código QR lleva a la publicación y a tu número.", ja: "画像として保存できます。QRコードは投稿につながり、あなたの番号も載っています。" },
  { ja: "湘南で夜光虫が見ごろに", en: "Sea sparkle at its best in Shonan", zh: "湘南的夜光虫正值最佳观赏期", es: "El mejor momento para ver el mar luminoso en Shonan" },
  { ja: "今週末まで、波打ち際が青く光るそうです。", en: "The shoreline is said to glow blue until this weekend.", zh: "据说到这个周末，海浪边都会泛着蓝光。", es: "Dicen que la orilla brillará en azul hasta este fin de semana." },
];

/** The text in the base language `to`, if it belongs to the development data. */
export function demoTranslation(text: string, to: string): string | undefined {
  // Searches all four languages of each entry, not only the one it was written in, so a text that
  // is itself a translation is found too. Apart from surrounding whitespace the match is exact: "
  // Worth every step! " is found, but "worth every step!" is not, and neither is a text with an
  // emoji or a punctuation mark changed. A wording changed in the development data therefore has
  // to change here as well, or its translation is no longer found. The first matching entry wins,
  // so two entries should not share a wording in any language unless their translations agree.
  const known = TEXTS.find((translations) => Object.values(translations).includes(text.trim()));
  // An unknown text becomes an empty object, which has no entries, so it ends in undefined just as
  // an unknown language does. Comparing the entries' keys lets `to` be any string: indexing with
  // it would not fit the type, and a name such as "toString" would reach an inherited member. The
  // code must be the bare one: "¡Qué colores!" with "ja" gives "なんて色！", while "ja-JP" gives
  // undefined. Asking for the language the text is already in returns the table's own wording,
  // without any whitespace that surrounded the input.
  return Object.entries(known ?? {}).find(([language]) => language === to)?.[1];
}
