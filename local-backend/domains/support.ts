/*
 * Serves pages of questions and answers in several languages, once for each of two sets. A list
 * page links to its questions by number, and a question page looks the number up in the same
 * array. The pages talk to the app around them through posted messages, which carry the title or
 * ask it to go to the settings.
 */
import type { Hono } from 'hono';
import { APP_QUESTIONS, type Questions } from '../content/questions.ts';
import type { Domain } from '../domain.ts';
import { PAGE_BRIDGE } from '../pageBridge.ts';
import { page } from '../pages.ts';

/**
 * The heading comes first in each language, so the questions start at index 1, which is also their
 * number in the address.
 */
const SUCCESSOR_QUESTIONS: Questions = {
  en: [
    'Frequently Asked Questions',
    ['What happens to my readings?', 'They move with you. Sign in to the new app as you do here, and all are there.'],
    ['Do my devices still work?', 'Yes. Allow Bluetooth for the new app, and it finds them at your next reading.'],
  ],
  es: [
    'Preguntas frecuentes',
    ['¿Qué pasa con mis mediciones?', 'Se trasladan con usted. Inicie sesión en la nueva aplicación igual que aquí.'],
    ['¿Siguen funcionando mis dispositivos?', 'Sí. Permita el Bluetooth para la nueva aplicación.'],
  ],
  vi: [
    'Câu hỏi thường gặp',
    ['Các kết quả đo của tôi sẽ ra sao?', 'Chúng được chuyển theo bạn. Hãy đăng nhập ứng dụng mới như ở đây.'],
    ['Thiết bị của tôi còn dùng được không?', 'Có. Hãy cho phép ứng dụng mới dùng Bluetooth.'],
  ],
  'zh-CN': [
    '常见问题',
    ['我的测量数据会怎样？', '数据会一并转移。像在这里一样登录新应用即可。'],
    ['我的设备还能用吗？', '可以。请允许新应用使用蓝牙。'],
  ],
  'zh-TW': [
    '常見問題',
    ['我的測量資料會怎樣？', '資料會一併轉移。像在這裡一樣登入新應用程式即可。'],
    ['我的裝置還能用嗎？', '可以。請允許新應用程式使用藍牙。'],
  ],
};

/**
 * Stringified twice: first into the message's text, then into a quoted literal for the script. {
 * goTo: 'settings' } arrives as the string {"goTo":"settings"}. In a plain browser the optional
 * call does nothing.
 */
const post = (message: object) => `window.ReactNativeWebView?.postMessage(${JSON.stringify(JSON.stringify(message))})`;

/** Tells the app its heading. */
const titled = (heading: string, body: string, title = heading) =>
  page(heading, `${PAGE_BRIDGE}${body}<script>${post({ title })}</script>`);

/**
 * The script reaches the button through the global that browsers make from its id, so it has to
 * follow the button.
 */
const settingsButton = (label: string) =>
  `<button id="settings">${label}</button><script>settings.onclick = () => ${post({ goTo: 'settings' })}</script>`;

function serve(app: Hono, home: string, all: Questions) {
  app.get(`${home}/:language/questions/:number`, (context) => {
    const entry = all[context.req.param('language')]?.[Number(context.req.param('number'))];
    // Number 0 finds the heading, a string, and is turned away here like an unknown language or a
    // number out of range.
    if (!Array.isArray(entry)) return context.notFound();
    const [question, answer, toSettings] = entry;
    return context.html(titled(question, `<p>${answer}</p>${toSettings ? settingsButton(toSettings) : ''}`));
  });
  app.get(`${home}/:language?`, (context) => {
    const language = context.req.param('language') ?? 'en';
    // Asks for an own key, so that inherited names such as toString don't pass for a language.
    if (!Object.hasOwn(all, language)) return context.notFound();
    const [heading, ...questions] = all[language];
    // The heading was split off, so index 0 here is question 1 in the full array.
    const links = questions.map(
      ([question], index) => `<p><a href="${home}/${language}/questions/${index + 1}">${question}</a></p>`,
    );
    const elsewhere = '<p><a href="https://halvora.example/">halvora.example</a></p>';
    // The page shows its heading in the chosen language, while the app is told the English one.
    return context.html(titled(heading, links.join('') + elsewhere, all.en[0]));
  });
}

/** The questions and answers about this app, and about its successor. */
export const support: Domain = {
  site(app) {
    serve(app, '/pages/hv-faqs', APP_QUESTIONS);
    serve(app, '/pages/tovic-faqs', SUCCESSOR_QUESTIONS);
  },
};
