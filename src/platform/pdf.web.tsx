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
  /** Where its lines begin and end, and how high their print is, as parts of the page's width. */
  lines: { from: number; to: number; print: number }[];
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
  const words = page.rotate === 0 ? texts.filter(({ str, height }) => height > 0 && str.trim()) : [];
  return {
    page,
    text: texts.map(({ str, hasEOL }) => str + (hasEOL ? '\n' : '')).join(''),
    lines: words.map(({ transform, width, height }) => ({
      from: partOf(transform[4]),
      to: partOf(transform[4] + width),
      print: height / (right - left),
    })),
  };
}

/** Beside the text. */
const MARGIN = 0.02;
/** Short lines may stand beside pictures. */
const WIDEST_TEXT_ZOOM = 1.4;
/** To see whole lines is worth print that is so much smaller. */
const WHOLE_LINES = 0.8;

/**
 * The zoom at which the text of all pages fills the view, or a higher one when its print would be too small, and where
 * on the page the view then begins.
 */
function openingOf(pages: Page[], width: number, { legible, maxZoom }: Pick<PdfPagesProps, 'legible' | 'maxZoom'>) {
  const lines = pages.flatMap((page) => page.lines);
  if (lines.length === 0) return { from: 0, zoom: 1 };
  const sorted = (fact: keyof Page['lines'][0]) => lines.map((line) => line[fact]).sort((a, b) => a - b);
  const from = Math.max(0, sorted('from')[0] - MARGIN);
  const to = Math.min(1, sorted('to')[lines.length - 1] + MARGIN);
  const print = width * sorted('print')[lines.length >> 1];
  const zoom = Math.min(1 / (to - from), WIDEST_TEXT_ZOOM);
  return { from, zoom: print * zoom < WHOLE_LINES * legible ? Math.min(legible / print, maxZoom) : zoom };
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

export function PdfPages({ address, zoom: chosen, maxZoom, legible, onLoad, onError }: PdfPagesProps) {
  const [pages, setPages] = useState<Page[]>([]);
  const [width, setWidth] = useState(0);
  const opening = openingOf(pages, width, { legible, maxZoom });
  const zoom = chosen ?? opening.zoom;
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
        (all) => wanted && setPages(all),
        (error) => wanted && failed(error),
      );
    return () => {
      wanted = false;
      reading.then((pdf) => pdf.destroy()).catch(() => {});
    };
  }, [address]);

  const isShown = pages.length > 0 && width > 0;
  useEffect(() => {
    if (isShown) loaded(opening.zoom);
  }, [isShown, opening.zoom]);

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
        {isShown && pages.map((page) => <Sheet key={page.page.pageNumber} {...page} width={width * zoom} />)}
      </div>
    </View>
  );
}

const FILL: CSSProperties = { position: 'absolute', width: '100%', height: '100%' };
const WORDS: CSSProperties = { ...FILL, overflow: 'hidden', whiteSpace: 'pre-line', fontSize: 6, opacity: 0 };
const SHEET: CSSProperties = { position: 'relative', marginBottom: GAP, background: 'white' };
