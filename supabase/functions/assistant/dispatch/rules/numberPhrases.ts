/** The number that a request is about, with or without a word before it. */
export const THE_NUMBER = {
  en: "(my |the |this )?((zumi )?number )?{number:zumi_number}",
  zh: "(我的|这个)?((zumi)?号码?)?{number:zumi_number}(这个号码?|号码?)?",
};

/** The same, or the user's number without its digits, for a card that lets them be filled in. */
export const MY_NUMBER = {
  en: `(${THE_NUMBER.en}|my (zumi )?number)`,
  zh: `(${THE_NUMBER.zh}|(我的)?(zumi号码?|号码))`,
};
