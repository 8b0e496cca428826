/**
 * For the <head> of every page that the app shows in a web view. In the browser the web view is a frame, which tells
 * the app nothing by itself: there this script hands the app each link, each GET form and each `openPage(address)`,
 * and supplies the object through which a page posts on a phone. On a phone it adds nothing but `openPage`.
 */
export const PAGE_BRIDGE = `<script>
(() => {
  window.openPage = (address) => { location.href = address; };
  if (window.parent === window) return;

  window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(String(text), '*') };
  window.openPage = (address) => parent.postMessage({ open: new URL(address, location.href).href }, '*');

  addEventListener('click', (event) => {
    const link = event.target.closest('a[href]');
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    // A jump within the page leaves no step in the browser's history, which is the app's.
    if (link.hash && link.href.split('#')[0] === location.href.split('#')[0]) {
      document.getElementById(decodeURIComponent(link.hash.slice(1)))?.scrollIntoView();
    } else openPage(link.href);
  });

  addEventListener('submit', (event) => {
    if (event.target.method !== 'get' || event.defaultPrevented) return;
    event.preventDefault();
    const address = new URL(event.target.action);
    address.search = new URLSearchParams(new FormData(event.target, event.submitter));
    openPage(address.href);
  });
})();
</script>`;
