/** With a third text, the answer has a button of that name to the phone's settings. */
type Question = [question: string, answer: string, toSettings?: string];

/** By the language's part of the address. */
export type Questions = Record<string, [heading: string, ...Question[]]>;

/**
 * The lists hold the same three questions in the same order, so a changed rule, such as one order
 * a month, has to be changed in all four. Only the question about the connection has the third
 * text. The type takes any string as a language, so the compiler does not notice one that is left
 * out, and looking it up gives undefined.
 */
export const APP_QUESTIONS: Questions = {
  en: [
    'Frequently Asked Questions',
    ['My meter does not connect', 'Allow Bluetooth and the microphone for Halvora, then try again.', 'Open settings'],
    ['How do I get more strips?', 'Tap “Order Supplies” on your profile tab. You can order once a month.'],
    ['Can I measure offline?', 'Yes. Your readings wait on the phone and are sent when the network is back.'],
  ],
  es: [
    'Preguntas frecuentes',
    ['Mi medidor no se conecta', 'Permita el Bluetooth y el micrófono para Halvora.', 'Abrir ajustes'],
    ['¿Cómo consigo más tiras?', 'Pídalas desde su perfil. Puede hacer un pedido al mes.'],
    ['¿Puedo medir sin conexión?', 'Sí. Sus mediciones se envían cuando vuelve la red.'],
  ],
  'zh-CN': [
    '常见问题',
    ['血糖仪无法连接', '请允许 Halvora 使用蓝牙和麦克风，然后重试。', '打开设置'],
    ['如何获得更多试纸？', '请在个人页面订购，每月可订购一次。'],
    ['没有网络时可以测量吗？', '可以。网络恢复后，测量数据会自动发送。'],
  ],
  'zh-TW': [
    '常見問題',
    ['血糖儀無法連線', '請允許 Halvora 使用藍牙和麥克風，然後重試。', '開啟設定'],
    ['如何取得更多試紙？', '請在個人頁面訂購，每月可訂購一次。'],
    ['沒有網路時可以測量嗎？', '可以。網路恢復後，測量資料會自動傳送。'],
  ],
};
