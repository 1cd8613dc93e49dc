type Texts = Readonly<Record<string, string>>;

/** The automatic answers of shops, by language. They are sent in turn. */
const ANSWERS: readonly Texts[] = [
  {
    en: "Of course, no problem. See you later!",
    de: "Na klar, kein Problem. Bis später!",
    es: "Claro, sin problema. ¡Hasta luego!",
    fr: "Bien sûr, pas de problème. À plus tard !",
    it: "Certo, nessun problema. A più tardi!",
    ja: "もちろん大丈夫です。お待ちしています。",
    ko: "물론이죠, 괜찮습니다. 이따 뵙겠습니다!",
    pl: "Jasne, nie ma problemu. Do zobaczenia!",
    pt: "Claro, sem problema. Até logo!",
    ru: "Конечно, без проблем. До встречи!",
    zh: "当然没问题,回头见!",
  },
  {
    en: "Your bags are safe with us. Take your time.",
    de: "Dein Gepäck ist bei uns sicher. Lass dir Zeit.",
    es: "Tu equipaje está seguro con nosotros. Tómate tu tiempo.",
    fr: "Vos bagages sont en sécurité chez nous. Prenez votre temps.",
    it: "I tuoi bagagli sono al sicuro da noi. Fai con calma.",
    ja: "お荷物は大切にお預かりしています。どうぞごゆっくり。",
    ko: "짐은 안전하게 보관하고 있습니다. 천천히 오세요.",
    pl: "Twoje bagaże są u nas bezpieczne. Nie spiesz się.",
    pt: "A tua bagagem está segura connosco. Vai com calma.",
    ru: "Ваш багаж у нас в безопасности. Не торопитесь.",
    zh: "您的行李在我们这里很安全,请慢慢来。",
  },
  {
    en: "Thank you, I'll let my colleague know.",
    de: "Danke, ich sage es meinem Kollegen.",
    es: "Gracias, se lo digo a mi compañero.",
    fr: "Merci, je préviens mon collègue.",
    it: "Grazie, lo dico al mio collega.",
    ja: "ありがとうございます。担当の者に伝えます。",
    ko: "감사합니다. 동료에게 전하겠습니다.",
    pl: "Dziękuję, przekażę to koledze.",
    pt: "Obrigado, vou avisar o meu colega.",
    ru: "Спасибо, я передам коллеге.",
    zh: "谢谢,我会转告同事。",
  },
];

export function shopAnswer(turn: number, language: string): { text: string; translations: Texts } {
  const translations = ANSWERS[turn % ANSWERS.length] ?? {};
  return { text: translations[language] ?? translations.en ?? "", translations };
}

/** There is no real translation here. The text stays, with the language in front of it. */
export const translate = (text: string, languages: readonly string[]): Texts =>
  Object.fromEntries(languages.map((language) => [language, `[${language}] ${text}`]));
