import type { PDFPageProxy } from 'pdfjs-dist';
import { type CSSProperties, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import type { PdfPagesProps } from './pdf';

const GAP = 8;
/** In pixels. Phones' browsers refuse larger canvases. */
const WIDEST_DRAWING = 2800;

interface Page {
  page: PDFPageProxy;
  text: string;
  /** Where its text begins and ends, as parts of the page's width. */
  from: number;
  to: number;
}

async function openDocument(address: string) {
  // The worker's module enters itself on the page, so the reader needs no script of its own from any server.
  const [reader] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    import('pdfjs-dist/legacy/build/pdf.worker.mjs'),
  ]);
  const data = await (await fetch(address)).arrayBuffer();
  // It would warn that it works without a worker of its own.
  const verbosity = reader.VerbosityLevel.ERRORS;
  return reader.getDocument({ data, isEvalSupported: false, useWasm: false, verbosity }).promise;
}

async function readPage(page: PDFPageProxy): Promise<Page> {
  const { items } = await page.getTextContent();
  const texts = items.flatMap((item) => ('str' in item ? [item] : []));
  const [left, , right] = page.view;
  const partOf = (x: number) => (x - left) / (right - left);
  const words = page.rotate === 0 ? texts.filter(({ str }) => str.trim()) : [];
  return {
    page,
    text: texts.map(({ str, hasEOL }) => str + (hasEOL ? '\n' : '')).join(''),
    from: Math.min(...words.map(({ transform }) => partOf(transform[4]))),
    to: Math.max(...words.map(({ transform, width }) => partOf(transform[4] + width))),
  };
}

/** Beside the text. */
const MARGIN = 0.02;
/** Short lines may stand beside pictures. */
const WIDEST_TEXT_ZOOM = 1.4;

/** The zoom at which the text of all pages fills the view, and where on the page the view then begins. */
function textWidth(pages: Page[]) {
  const from = Math.max(0, Math.min(...pages.map((page) => page.from)) - MARGIN);
  const to = Math.min(1, Math.max(...pages.map((page) => page.to)) + MARGIN);
  return to > from ? { from, zoom: Math.min(1 / (to - from), WIDEST_TEXT_ZOOM) } : { from: 0, zoom: 1 };
}

/** Drawn only while it is near the view. Its text lies under the drawing, for screen readers and the page search. */
function Sheet({ page, text, width }: Pick<Page, 'page' | 'text'> & { width: number }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [near, setNear] = useState(false);
  const paper = page.getViewport({ scale: 1 });

  useEffect(() => {
    const root = canvas.current!.closest('[role=document]');
    const watcher = new IntersectionObserver((changes) => setNear(changes.at(-1)!.isIntersecting), {
      root,
      rootMargin: '100%',
    });
    watcher.observe(canvas.current!);
    return () => watcher.disconnect();
  }, []);

  useEffect(() => {
    const shown = canvas.current!;
    if (!near) {
      shown.width = 0;
      return;
    }
    const viewport = page.getViewport({ scale: Math.min(width * devicePixelRatio, WIDEST_DRAWING) / paper.width });
    const size = { width: viewport.width, height: viewport.height };
    // The old drawing stays in sight until the sharper one is ready.
    const draft = Object.assign(document.createElement('canvas'), size);
    const drawing = page.render({ canvas: draft, viewport });
    drawing.promise.then(
      () => Object.assign(shown, size).getContext('2d')!.drawImage(draft, 0, 0),
      (error: Error) => error.name !== 'RenderingCancelledException' && console.log('pdf page', error),
    );
    return () => drawing.cancel();
  }, [page, paper.width, width, near]);

  return (
    <div style={{ ...SHEET, width, height: (width * paper.height) / paper.width }}>
      <div style={WORDS}>{text}</div>
      <canvas ref={canvas} style={FILL} />
    </div>
  );
}

export function PdfPages({ address, zoom: chosen, onLoad, onError }: PdfPagesProps) {
  const [pages, setPages] = useState<Page[]>([]);
  const opening = textWidth(pages);
  const zoom = chosen ?? opening.zoom;
  const [width, setWidth] = useState(0);
  const scroller = useRef<HTMLDivElement>(null);
  const view = useRef({ zoom, left: 0, top: 0 });
  const loaded = useEffectEvent(onLoad);
  const failed = useEffectEvent(onError);

  useEffect(() => {
    let wanted = true;
    const reading = openDocument(address);
    reading
      .then((pdf) => Promise.all(Array.from({ length: pdf.numPages }, (_, at) => pdf.getPage(at + 1).then(readPage))))
      .then(
        (all) => {
          if (!wanted) return;
          setPages(all);
          loaded();
        },
        (error) => wanted && failed(error),
      );
    return () => {
      wanted = false;
      reading.then((pdf) => pdf.destroy()).catch(() => {});
    };
  }, [address]);

  // What is at the top of the view stays there.
  const textBegins = chosen === undefined ? opening.from * width * zoom : undefined;
  useLayoutEffect(() => {
    const { left, top, zoom: before } = view.current;
    view.current.zoom = zoom;
    scroller.current!.scrollTo(textBegins ?? (left * zoom) / before, (top * zoom) / before);
  }, [zoom, textBegins]);

  return (
    <View style={{ flex: 1 }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <div
        ref={scroller}
        role="document"
        tabIndex={0}
        onScroll={({ currentTarget: { scrollLeft, scrollTop } }) =>
          Object.assign(view.current, { left: scrollLeft, top: scrollTop })
        }
        style={{ ...FILL, overflow: 'auto', scrollbarWidth: 'none' }}
      >
        {width > 0 && pages.map((page) => <Sheet key={page.page.pageNumber} {...page} width={width * zoom} />)}
      </div>
    </View>
  );
}

const FILL: CSSProperties = { position: 'absolute', width: '100%', height: '100%' };
const WORDS: CSSProperties = { ...FILL, overflow: 'hidden', whiteSpace: 'pre-line', fontSize: 6, opacity: 0 };
const SHEET: CSSProperties = { position: 'relative', marginBottom: GAP, background: 'white' };
