/*
 * Supplies ten sample decks, keyed by topic, each an ordered list of slides that `title` opens and
 * `closing` ends. A slide's content sits in `points`, but a comparison keeps its two columns in
 * `metadata`. Everything is built once, when the module loads, so all importers share the same
 * arrays, and a change to one slide is seen by all of them. An outline slide is not yet what
 * `pointsOf` reads: that function wants `bullet_points`, and looks for named points inside
 * `metadata`, whereas here they stand beside it.
 */
import type { DeckPoint } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";

/** A slide as the language model plans it. */
interface OutlineSlide {
  /**
   * A plain string, so the compiler accepts a misspelt kind. Besides `title` and `closing`, which
   * the two helpers fill in, the samples use `section_intro`, `content`, `figures`, `timeline`,
   * `steps`, `comparison`, `data_chart` and `quotation`. The kind decides where the content is:
   * `comparison` fills `metadata` and has no `points`, `section_intro` has just a title and a
   * narrative, and the other kinds written out below bring `points`. A new sample has to keep to
   * that pairing by itself, since the type doesn't tie the fields to the kind.
   */
  slide_type: string;
  /**
   * Required, like `slide_type` and no other field. On the first slide it is the deck's own title,
   * which need not equal the key: the deck under "Coffee roastery: investor update Q3" opens with
   * "Northbound Coffee: investor update". Elsewhere it may state the slide's finding, and then it
   * has to agree with the points below it. "市场规模：渗透率首次过半" says that the share has passed one half,
   * and a point under it gives 52.3 %. "一滴水的四段旅程" promises four stages, and has four points.
   */
  title: string;
  /**
   * Optional here, though `title` and `closing` both ask for one; "Subscribers stay longer and
   * order more" does without. The sentence can depend on the points: "Five tasks cover most of
   * what patients call about" stands over five of them, so a sixth would make it wrong. The prices
   * of heat likewise rest on the efficiency of 3.6 that their narrative names: 0.32 € for the
   * electric heater, divided by 3.6, is 0.089, shown as 0.09 for the heat pump.
   */
  narrative?: string;
  /**
   * Set on two slides only, both times to "gallery", on a `content` slide with three points.
   * "Three places we will meet" labels its points, while those of "在生活中找一找" are text alone, so the
   * same hint meets both shapes. On the other slides the field is absent, not empty, and whoever
   * reads it has to expect undefined. Like `slide_type`, it may be any string as far as the
   * compiler knows.
   */
  layout_hint?: string;
  /**
   * Figures are strings, with the unit apart, as in "1,280" and "万辆", or inside the value, as in
   * "¥18.5". Each `data_chart` below keeps to one unit, because `barsOf` returns null for mixed
   * units, and for a single point too; a `figures` slide may mix %, min and €. Once it reaches
   * `asNamed`, a point with text alone is read by `asSentence`: "“They fail in winter”: modern
   * units…" is split at the colon into heading and text, but "Core hours from 10:00 to 15:00…"
   * stays whole, since a colon before a digit doesn't split.
   */
  points?: DeckPoint[];
  /**
   * Holds what doesn't fit a list of points: the name of a section, and the two columns of a
   * comparison. The object is optional, and so is each key in it; the "Remote work policy" deck
   * has no metadata at all. `named`, in `points.ts`, looks for a `points` key in the metadata and
   * falls back to an empty list without one, which sends `pointsOf` on to the bullet points. An
   * outline's points therefore have to be moved in here before `pointsOf` can find them as named
   * ones.
   */
  metadata?: {
    /**
     * Tells which part of the deck a slide belongs to. Two decks use it, the patient portal and
     * "新能源汽车市场分析", and in both every slide between the first and the last has one; the helpers
     * take no metadata, so title and closing slides go without. Neighbours may share a name: the
     * market figures and the price chart both say "市场概况", and then "产品" follows. A name alone is
     * thus no sign that a section begins; only a comparison with the slide before tells that.
     */
    section_title?: string;
    /**
     * Heads the left column of a comparison. The type lets each of the four comparison keys be
     * missing on its own, but all six `comparison` slides below set all four, and no other slide
     * sets any. New samples have to keep them together by hand, as a header without its list
     * compiles just as well. The lines don't repeat what the header says: "18 months until the
     * pilot" tells a reader little without "Build in-house" above it.
     */
    left_header?: string;
    /**
     * Heads the right column. Sides can carry meaning: "现有系统与新系统" has the present system on the
     * left and the new one on the right, and the bicycle deck puts the older machine on the left.
     * Headers must move together with their lists. If only the headers of the portal's comparison
     * were swapped, "Build in-house" would stand over "Pilot in 10 weeks", and the narrative,
     * which recommends buying, would argue against its own slide.
     */
    right_header?: string;
    /**
     * Plain strings, not `DeckPoint`s, so a figure stays within its sentence: "22% gross margin"
     * has no value or unit of its own. The order matters where lines answer those on the right. In
     * the portal deck the second line sets "18 months until the pilot" against "Pilot in 10
     * weeks", so reordering one list alone would break the pair. Not every line has such a
     * partner: in the coffee deck the margins of 22% and 64% face each other, but "60 days to
     * payment" faces "Brand is seen on the street".
     */
    left_points?: string[];
    /**
     * Need not be as long as `left_points`. Five of the comparisons have equal lists, but
     * "现有系统与新系统" has three lines on the left and five on the right. Walking both lists with one
     * index finds nothing on the left from index 3 on, where the right still has "每次对话成本 0.12 元"
     * and "自动生成工单摘要". Its figures recur in the deck as well: the 78% stands here, in a point of
     * the title slide, and in the sixth week of the chart, so all three have to change together.
     */
    right_points?: string[];
  };
}

/**
 * Has to stand before `SAMPLE_OUTLINES`, whose literal calls it while the module loads; a `const`
 * further down would not be initialised yet, and the call would throw a ReferenceError. The
 * parameter hides the function's own name, so `title` in the returned object is the string.
 * Without a third argument `points` is a new empty list, not undefined: the portal's first slide
 * gets [], and that of the bicycle deck its three dated points. `layout_hint` and `metadata` can't
 * be set this way.
 */
const title = (title: string, narrative: string, points: DeckPoint[] = []): OutlineSlide => ({
  slide_type: "title",
  title,
  narrative,
  points,
});
/**
 * Built as `title` is, and under the same rule of order; its first parameter hides that helper
 * here. The samples vary the points: none under "Thank you", amounts for the portal, dates for the
 * remote work policy, six plain tasks for the water lesson. They may differ within one list too:
 * in "AI 客服系统升级" two points have a value in 万元, and the third just a label and text. Amounts can
 * depend on other slides: the 3000 万元 that the tea brand asks for is the sum of its chart, 1600 +
 * 700 + 400 + 300.
 */
const closing = (title: string, narrative: string, points: DeckPoint[] = []): OutlineSlide => ({
  slide_type: "closing",
  title,
  narrative,
  points,
});

/** Decks as people order them, half of them in Chinese. Their figures are made up. */
export const SAMPLE_OUTLINES: Record<string, OutlineSlide[]> = {
  "A patient portal for St. Anne's": [
    title("A patient portal for St. Anne's", "Business case and rollout plan for the hospital board"),
    {
      slide_type: "figures",
      title: "The phone line is where patients give up",
      narrative: "Every unanswered call becomes a missed appointment or a visit to the emergency room.",
      metadata: { section_title: "The problem" },
      points: [
        { label: "Calls abandoned before anyone answers", value: "38", unit: "%" },
        { label: "Average wait on the line", value: "11", unit: "min" },
        { label: "Missed appointments a year", value: "14,200" },
        { label: "Lost revenue a year", value: "1.9M", unit: "€" },
      ],
    },
    {
      slide_type: "content",
      title: "What the portal takes over",
      narrative: "Five tasks cover most of what patients call about.",
      metadata: { section_title: "The solution" },
      points: [
        { label: "Appointments", text: "book, move and cancel at any hour" },
        { label: "Results", text: "laboratory findings with a plain explanation" },
        { label: "Prescriptions", text: "repeat orders go straight to the pharmacy" },
        { label: "Messages", text: "questions reach the right ward within a day" },
        { label: "Billing", text: "invoices are paid without a letter" },
      ],
    },
    {
      slide_type: "timeline",
      title: "Live on every ward within a year",
      narrative: "Each stage starts only when the one before has met its targets.",
      metadata: { section_title: "Rollout" },
      points: [
        { date: "January 2027", label: "Pilot on ward 4B", text: "120 patients, two nurses" },
        { date: "April 2027", label: "Outpatient clinics", text: "booking and results" },
        { date: "July 2027", label: "All wards", text: "with training for 640 staff" },
        { date: "December 2027", label: "Phone line halved" },
      ],
    },
    {
      slide_type: "comparison",
      title: "Buying costs more at first and less from year three",
      narrative: "We recommend buying: the break-even comes in month 31.",
      metadata: {
        section_title: "Options",
        left_header: "Build in-house",
        right_header: "Buy a product",
        left_points: [
          "€640,000 for the first release",
          "18 months until the pilot",
          "Two developers for good",
          "Fits our forms exactly",
        ],
        right_points: [
          "€210,000 a year, all included",
          "Pilot in 10 weeks",
          "Vendor keeps the certification",
          "Forms need small compromises",
        ],
      },
    },
    {
      slide_type: "data_chart",
      title: "Where the first-year budget goes",
      narrative: "Training is the item that other hospitals cut, and later regretted cutting.",
      metadata: { section_title: "Budget" },
      points: [
        { label: "Licence", value: "210,000", unit: "€" },
        { label: "Integration with records", value: "145,000", unit: "€" },
        { label: "Training", value: "88,000", unit: "€" },
        { label: "Support desk", value: "52,000", unit: "€" },
        { label: "Reserve", value: "35,000", unit: "€" },
      ],
    },
    closing("Approve the pilot today", "Contact: Dr. Maria Lindqvist, digital care", [
      { label: "Pilot on ward 4B", value: "120,000", unit: "€" },
      { label: "All other wards", value: "410,000", unit: "€", text: "once the pilot has met its targets" },
      { label: "Reserve", value: "35,000", unit: "€" },
    ]),
  ],
  "Coffee roastery: investor update Q3": [
    title("Northbound Coffee: investor update", "Third quarter 2026", [
      { text: "Revenue grew by a third" },
      { text: "Two new roasteries" },
      { text: "Break-even in spring" },
    ]),
    {
      slide_type: "data_chart",
      title: "Revenue grew in every month of the quarter",
      narrative: "Subscriptions brought two thirds of the growth.",
      points: [
        { label: "May", value: "182", unit: "k$" },
        { label: "June", value: "195", unit: "k$" },
        { label: "July", value: "221", unit: "k$" },
        { label: "August", value: "248", unit: "k$" },
        { label: "September", value: "276", unit: "k$" },
      ],
    },
    {
      slide_type: "figures",
      title: "Subscribers stay longer and order more",
      points: [
        { label: "Subscribers", value: "8,940", text: "up 31% since June" },
        { label: "Monthly churn", value: "2.8", unit: "%" },
        { label: "Average order", value: "41.50", unit: "$" },
      ],
    },
    {
      slide_type: "figures",
      title: "Three plans for three kinds of drinkers",
      narrative: "Prices include shipping in the lower 48 states.",
      points: [
        { label: "Explorer", value: "19", unit: "$", text: "one new bag every month" },
        { label: "Household", value: "35", unit: "$", text: "two bags, any grind, free skips" },
        { label: "Office", value: "149", unit: "$", text: "5 kg a month with a loaned grinder" },
      ],
    },
    {
      slide_type: "quotation",
      title: "What customers tell us",
      points: [
        {
          label: "Dana R., subscriber since 2024",
          text: "I cancelled three other coffee clubs. This is the one where the bag arrives before the last one is empty.",
        },
      ],
    },
    {
      slide_type: "comparison",
      title: "Wholesale or retail: where the next dollar goes",
      metadata: {
        left_header: "Wholesale",
        right_header: "Own shops",
        left_points: ["22% gross margin", "Steady volume", "60 days to payment"],
        right_points: ["64% gross margin", "$180,000 for each opening", "Brand is seen on the street"],
      },
    },
    closing("Thank you", "Next update: 15 January 2027"),
  ],
  "Remote work policy": [
    title("Working from anywhere, meeting on purpose", "The new remote work policy, explained for all teams"),
    {
      slide_type: "section_intro",
      title: "Why we are changing the rules",
      narrative: "Two years of surveys say the same: people want fewer office days, and better ones.",
    },
    {
      slide_type: "content",
      title: "What stays the same",
      points: [
        { text: "Your contract, your salary and your holidays" },
        { text: "Core hours from 10:00 to 15:00 in your team's time zone" },
        { text: "A desk for everyone who wants one" },
      ],
    },
    {
      slide_type: "steps",
      title: "How to request a month abroad",
      narrative: "Most requests are answered within a week.",
      points: [
        { label: "Talk to your lead", text: "agree on dates and cover" },
        { label: "Fill in the form", text: "country, address and dates" },
        { label: "Tax check", text: "done by HR in 5 working days" },
        { label: "Security briefing", text: "30 minutes online" },
        { label: "Go", text: "your laptop is insured" },
      ],
    },
    {
      slide_type: "content",
      layout_hint: "gallery",
      title: "Three places we will meet",
      points: [
        { label: "Lisbon", text: "product week in March" },
        { label: "Berlin", text: "engineering days in June" },
        { label: "Online", text: "demo day, last Friday of the month" },
      ],
    },
    {
      slide_type: "content",
      title: "Questions we heard most often",
      points: [
        {
          label: "Can my lead refuse?",
          text: "Yes, with a written reason, and you can appeal to HR within 10 days.",
        },
        { label: "Who pays for the co-working space?", text: "The company, up to €180 a month." },
        {
          label: "Does it affect promotions?",
          text: "No. Reviews look at results, and we audit them for location bias twice a year.",
        },
        { label: "What about customers on site?", text: "Field teams keep their own schedule." },
      ],
    },
    closing("It starts on 1 March", "people@northwind.example", [
      { date: "15 February", text: "tell your lead which days you choose" },
      { date: "22 February", text: "collect your second screen" },
      { date: "1 March", text: "first team day" },
      { date: "1 June", text: "we look at it together, and change what does not work" },
    ]),
  ],
  "A short history of the bicycle": [
    title("Two wheels, two centuries", "A short history of the bicycle", [
      { date: "1817", text: "The first ride" },
      { date: "1885", text: "Two equal wheels" },
      { date: "Today", text: "A billion bicycles" },
    ]),
    {
      slide_type: "timeline",
      title: "From running machine to electric motor",
      points: [
        { date: "1817", label: "Draisine", text: "a wooden frame, pushed by the feet" },
        { date: "1863", label: "Pedals on the front wheel" },
        { date: "1885", label: "Safety bicycle", text: "chain drive and equal wheels" },
        { date: "1888", label: "Air-filled tyres" },
        { date: "1970s", label: "Mountain bike", text: "born on Californian fire roads" },
        { date: "2010s", label: "E-bikes", text: "reach the mass market" },
      ],
    },
    {
      slide_type: "content",
      title: "Why it changed cities, clothes and courtship",
      narrative: "A machine that anyone could afford, and nobody had to feed.",
      points: [
        { label: "Distance", text: "workers could live 10 km from the factory" },
        { label: "Dress", text: "long skirts gave way to divided ones" },
        { label: "Roads", text: "cyclists campaigned for paving before motorists did" },
        { label: "Marriage", text: "villagers met partners from further away" },
      ],
    },
    {
      slide_type: "comparison",
      title: "The penny-farthing against the safety bicycle",
      metadata: {
        left_header: "Penny-farthing, 1870s",
        right_header: "Safety bicycle, 1885",
        left_points: ["Fast, since the wheel was huge", "A fall from 1.5 metres", "For athletic young men"],
        right_points: ["Gears did the work of the big wheel", "Both feet reach the ground", "For everyone"],
      },
    },
    {
      slide_type: "quotation",
      title: "A machine of freedom",
      points: [
        {
          label: "Susan B. Anthony, 1896",
          text: "It has done more to emancipate women than anything else in the world.",
        },
      ],
    },
    closing("Ride home safely", "Questions are welcome"),
  ],
  "Heat pumps for old houses": [
    title("Heat pumps for old houses: do they work below zero?", "Evening lecture for home owners"),
    {
      slide_type: "content",
      title: "Three myths that cost home owners money",
      points: [
        { text: "“They fail in winter”: modern units deliver full output at −15 °C" },
        { text: "“You need underfloor heating”: larger radiators in two or three rooms are usually enough" },
        { text: "“They never pay off”: typical payback is 9 to 14 years, less with a subsidy" },
      ],
    },
    {
      slide_type: "figures",
      title: "A brick house from 1935, before and after",
      points: [
        { label: "Heating bill a year", value: "1,480", unit: "€", text: "instead of €2,900" },
        { label: "Efficiency over the year", value: "3.6" },
        { label: "Carbon dioxide saved", value: "4.1", unit: "tonnes" },
        { label: "Days of building work", value: "6" },
        { label: "Noise at the neighbour's window", value: "34", unit: "dB" },
      ],
    },
    {
      slide_type: "data_chart",
      title: "Cost of 1 kWh of heat",
      narrative: "Prices of autumn 2026, with a seasonal efficiency of 3.6.",
      points: [
        { label: "Electric heater", value: "0.32", unit: "€" },
        { label: "Oil boiler", value: "0.15", unit: "€" },
        { label: "Gas boiler", value: "0.13", unit: "€" },
        { label: "Heat pump", value: "0.09", unit: "€" },
      ],
    },
    {
      slide_type: "steps",
      title: "From the first call to a warm house",
      points: [
        { label: "Survey", text: "an engineer measures heat loss room by room" },
        { label: "Offer", text: "with the subsidy already deducted" },
        { label: "Installation", text: "six days, one of them without heating" },
      ],
    },
    closing("Bring your last heating bill", "Free check after the lecture", [
      { text: "The bill tells how much heat the house loses in a year" },
      { text: "A photograph of the boiler's plate saves the engineer one visit" },
      { text: "The year in which the windows were replaced, if anybody remembers it" },
      { text: "A plan of the house, however old" },
      { text: "Your questions" },
    ]),
  ],
  新能源汽车市场分析: [
    title("2026年中国新能源汽车市场：机遇与挑战", "面向渠道合作伙伴的年度报告", [
      { label: "销量", value: "1,280", unit: "万辆" },
      { label: "渗透率", value: "52.3", unit: "%" },
      { label: "出口", value: "41", unit: "%", text: "同比增长" },
    ]),
    {
      slide_type: "figures",
      title: "市场规模：渗透率首次过半",
      narrative: "增长从政策驱动转向产品驱动。",
      metadata: { section_title: "市场概况" },
      points: [
        { label: "全年销量", value: "1,280", unit: "万辆" },
        { label: "市场渗透率", value: "52.3", unit: "%" },
        { label: "出口同比增长", value: "41", unit: "%" },
        { label: "平均成交价", value: "16.8", unit: "万元" },
      ],
    },
    {
      slide_type: "data_chart",
      title: "各价格区间销量占比",
      narrative: "十至二十万元仍是主战场，但高端市场增长最快。",
      metadata: { section_title: "市场概况" },
      points: [
        { label: "10万元以下", value: "18", unit: "%" },
        { label: "10–20万元", value: "43", unit: "%" },
        { label: "20–30万元", value: "24", unit: "%" },
        { label: "30–50万元", value: "11", unit: "%" },
        { label: "50万元以上", value: "4", unit: "%" },
      ],
    },
    {
      slide_type: "comparison",
      title: "纯电与增程：谁更适合三四线城市",
      narrative: "建议门店按充电条件配车，而不是按品牌配车。",
      metadata: {
        section_title: "产品",
        left_header: "纯电动",
        right_header: "增程式",
        left_points: ["每公里电费约0.08元", "依赖公共充电桩", "冬季续航下降约三成", "保养费用最低"],
        right_points: [
          "可油可电，没有里程焦虑",
          "亏电油耗约6升/百公里",
          "车价高出1.5万至2万元",
          "长途返乡更方便",
        ],
      },
    },
    {
      slide_type: "timeline",
      title: "政策时间表：补贴退坡已成定局",
      metadata: { section_title: "政策" },
      points: [
        { date: "2026年1月", label: "购置税减半", text: "每辆最高减免1.5万元" },
        { date: "2026年7月", label: "新国标实施", text: "电池安全要求提高" },
        { date: "2027年1月", label: "以旧换新补贴结束" },
        { date: "2027年12月", label: "购置税恢复全额征收" },
      ],
    },
    {
      slide_type: "content",
      title: "渠道伙伴的四个行动建议",
      metadata: { section_title: "建议" },
      points: [
        { label: "调整库存", text: "把十五万元以上车型的比例提高到四成" },
        { label: "培训销售", text: "每位顾问完成八小时电池知识课程" },
        { label: "共建充电", text: "与本地停车场合作，分摊建设成本" },
        { label: "经营老客户", text: "以旧换新结束前逐一回访" },
      ],
    },
    closing("谢谢", "欢迎提问与合作"),
  ],
  茶饮品牌融资计划: [
    title("山间茶事：A轮融资计划书", "让年轻人喝到真正的原叶茶"),
    {
      slide_type: "content",
      title: "我们解决的问题",
      points: [
        { text: "奶茶含糖量过高，七成消费者希望减糖" },
        { text: "原叶茶冲泡麻烦，年轻人缺少入门产品" },
        { text: "茶农收入不稳定，优质茶叶卖不出好价钱" },
      ],
    },
    {
      slide_type: "figures",
      title: "单店模型：十一个月回本",
      points: [
        { label: "单店投资", value: "38", unit: "万元" },
        { label: "日均销售", value: "420", unit: "杯" },
        { label: "客单价", value: "¥18.5" },
        { label: "毛利率", value: "66", unit: "%" },
        { label: "回本周期", value: "11", unit: "个月" },
      ],
    },
    {
      slide_type: "timeline",
      title: "开店计划",
      points: [
        { date: "2024", text: "杭州首店" },
        { date: "2025", text: "长三角 32 家门店" },
        { date: "2026", text: "进入华南，门店达到 90 家" },
        { date: "2027", text: "开放加盟" },
        { date: "2028", text: "全国 300 家" },
      ],
    },
    {
      slide_type: "data_chart",
      title: "融资用途（单位：万元）",
      narrative: "超过一半用于新店，供应链投入将把单杯成本降低0.6元。",
      points: [
        { label: "新店", value: "1600" },
        { label: "供应链", value: "700" },
        { label: "品牌", value: "400" },
        { label: "数字化", value: "300" },
      ],
    },
    {
      slide_type: "quotation",
      title: "来自顾客",
      points: [{ label: "大众点评用户", text: "第一次觉得不加糖的茶也能每天喝。" }],
    },
    closing("一起把好茶带下山", "联系人：林知夏 invest@shanjian.example", [
      { label: "本轮融资", value: "3000", unit: "万元" },
      { label: "出让股份", value: "12", unit: "%" },
      { label: "交割时间", value: "2026年9月" },
    ]),
  ],
  公司年会策划方案: [
    title("2027年公司年会策划方案", "主题：同行十年"),
    {
      slide_type: "steps",
      title: "筹备流程",
      points: [
        { label: "确定预算", text: "十月底前由财务批准" },
        { label: "预订场地", text: "比较三家酒店后签约" },
        { label: "征集节目", text: "各部门至少报一个" },
        { label: "彩排", text: "年会前两天下午" },
      ],
    },
    {
      slide_type: "comparison",
      title: "场地对比",
      metadata: {
        left_header: "滨江酒店",
        right_header: "创意园仓库",
        left_points: ["每桌3,680元，含酒水", "可容纳400人", "灯光音响齐全", "地铁直达"],
        right_points: ["场租2.8万元，餐饮自备", "可容纳600人", "需要自行搭建舞台", "风格更年轻"],
      },
    },
    {
      slide_type: "timeline",
      title: "当天安排",
      points: [
        { date: "14:00", text: "签到与合影" },
        { date: "15:30", text: "年度总结" },
        { date: "17:00", text: "颁奖典礼" },
        { date: "18:30", text: "晚宴与节目" },
        { date: "21:00", text: "抽奖，一等奖为欧洲双人游" },
      ],
    },
    {
      slide_type: "data_chart",
      title: "预算分配",
      points: [
        { label: "餐饮", value: "14.7", unit: "万元" },
        { label: "场地与舞台", value: "6.2", unit: "万元" },
        { label: "奖品", value: "5", unit: "万元" },
        { label: "摄影摄像", value: "1.8", unit: "万元" },
      ],
    },
    {
      slide_type: "content",
      title: "需要各部门配合的事项",
      points: [
        { text: "11月15日前提交节目名单" },
        { text: "确认参会人数和忌口" },
        { text: "推荐一位年度优秀员工" },
        { text: "安排值班人员" },
        { text: "提供三张团队照片" },
      ],
    },
    closing("期待与你相聚", "行政部"),
  ],
  小学科学课水的循环: [
    title("水的循环：一滴水的旅行", "小学四年级科学课"),
    {
      slide_type: "section_intro",
      title: "雨水从哪里来，又到哪里去？",
      narrative: "带着这个问题，跟着小水滴一起出发。",
    },
    {
      slide_type: "steps",
      title: "一滴水的四段旅程",
      points: [
        { label: "蒸发", text: "太阳把海水变成水蒸气" },
        { label: "凝结", text: "水蒸气遇冷变成云" },
        { label: "降水", text: "云里的水滴变重，落下来" },
        { label: "径流", text: "雨水流进河里，回到大海" },
      ],
    },
    {
      slide_type: "figures",
      title: "地球上的水有多少能喝？",
      points: [
        { label: "海水", value: "97.5", unit: "%", text: "太咸，不能直接喝" },
        { label: "冰川", value: "1.7", unit: "%" },
        { label: "河流、湖泊和地下水", value: "0.8", unit: "%" },
      ],
    },
    {
      slide_type: "content",
      layout_hint: "gallery",
      title: "在生活中找一找",
      points: [{ text: "早晨草叶上的露珠" }, { text: "烧水时壶口的白气" }, { text: "冰可乐杯外的水珠" }],
    },
    {
      slide_type: "content",
      title: "动手做：瓶子里的小雨",
      points: [
        { label: "材料", text: "玻璃瓶、热水、冰块、小盘子" },
        { label: "做法", text: "瓶中倒入热水，盘子放在瓶口，再放上冰块" },
        { label: "观察", text: "五分钟后，盘子底下出现了什么？" },
        { label: "安全", text: "热水由老师来倒" },
      ],
    },
    closing("今天的作业：画出你的水循环", "下节课带来和大家分享", [
      { text: "画出海洋、云、雨和河流" },
      { text: "用箭头标出水滴的方向" },
      { text: "写上每一步的名字" },
      { text: "给小水滴起一个名字" },
      { text: "和家里人讲一讲" },
      { text: "下节课带来" },
    ]),
  ],
  "AI 客服系统升级": [
    title("AI客服系统升级方案", "从“能回答”到“能解决”", [
      { text: "解决率从 41% 提高到 78%" },
      { text: "每年节省人工成本 320 万元" },
    ]),
    {
      slide_type: "comparison",
      title: "现有系统与新系统",
      narrative: "新系统上线后，预计每年节省人工成本 320 万元。",
      metadata: {
        left_header: "现有系统",
        right_header: "新系统",
        left_points: ["关键词匹配", "解决率 41%", "只支持中文"],
        right_points: [
          "大模型理解上下文，可以直接查询订单并发起退款",
          "解决率 78%（试点数据）",
          "支持 12 种语言",
          "每次对话成本 0.12 元",
          "自动生成工单摘要",
        ],
      },
    },
    {
      slide_type: "figures",
      title: "GPU 资源与 API 调用成本需要提前锁定",
      narrative: "三年合约比按量付费便宜约 35%。",
      points: [
        { label: "推理服务", value: "45", unit: "万元/年", text: "按 200 并发估算" },
        { label: "向量数据库", value: "8", unit: "万元/年" },
        { label: "人工标注", value: "12", unit: "万元", text: "一次性投入" },
        { label: "运维", value: "1", unit: "名工程师" },
      ],
    },
    {
      slide_type: "timeline",
      title: "上线计划",
      points: [
        { date: "第一阶段（2027年1月至2月）", text: "整理知识库，接入订单系统，完成安全评估" },
        { date: "第二阶段（3月至4月）", text: "在售后渠道灰度 10% 流量" },
        { date: "第三阶段（5月起）", text: "全渠道上线，并开始第二轮优化" },
      ],
    },
    {
      slide_type: "data_chart",
      title: "试点期间的解决率",
      points: [
        { label: "第1周", value: "52", unit: "%" },
        { label: "第2周", value: "61", unit: "%" },
        { label: "第3周", value: "67", unit: "%" },
        { label: "第4周", value: "72", unit: "%" },
        { label: "第5周", value: "75", unit: "%" },
        { label: "第6周", value: "78", unit: "%" },
      ],
    },
    {
      slide_type: "content",
      title: "风险与对策",
      points: [
        { label: "回答错误", text: "涉及金额的操作必须由用户确认，超过 500 元转人工" },
        { label: "数据安全", text: "个人信息在进入模型前脱敏，日志保存 30 天" },
        { label: "员工抵触", text: "客服转为审核与培训岗位，不裁员" },
      ],
    },
    closing("请批准第一阶段预算", "项目负责人：周明", [
      { label: "推理服务", value: "45", unit: "万元" },
      { label: "标注", value: "12", unit: "万元" },
      { label: "知识库", text: "由现有团队完成" },
    ]),
  ],
};
