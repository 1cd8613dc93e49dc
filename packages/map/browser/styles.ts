import { theme } from "@tarvik/theme/theme";

/**
 * The styles that Leaflet's elements need to be in place and to move. Don't import Leaflet's own
 * style sheet: it would be loaded with the page, and most of it is about controls that this map
 * doesn't have.
 */
const css = `
.leaflet-container { position: absolute; inset: 0; z-index: 0; overflow: hidden; font: 11px/1.4 sans-serif; }
.leaflet-container.leaflet-touch-drag { touch-action: pan-x pan-y; cursor: grab; }
.leaflet-container.leaflet-touch-drag.leaflet-touch-zoom { touch-action: none; }
.leaflet-container.leaflet-dragging { cursor: grabbing; }
.leaflet-pane, .leaflet-layer, .leaflet-tile, .leaflet-tile-container, .leaflet-pane > canvas {
  position: absolute; left: 0; top: 0;
}
.leaflet-tile { visibility: hidden; user-select: none; -webkit-user-drag: none; pointer-events: none; }
.leaflet-tile-loaded { visibility: inherit; }
.is-new .leaflet-tile-loaded { animation: tile 0.2s; }
@keyframes tile { from { opacity: 0; } }
/* At some zooms, browsers show thin gaps between the tiles. So each tile overlaps the next. */
.leaflet-container img.leaflet-tile { max-width: none; width: 257px !important; height: 257px !important; }
.leaflet-tile-pane { z-index: 200; }
.leaflet-marker-pane { z-index: 600; pointer-events: none; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.leaflet-zoom-anim .leaflet-zoom-animated { transition: transform 0.25s cubic-bezier(0, 0, 0.25, 1); }
.leaflet-zoom-anim .leaflet-tile, .leaflet-pan-anim .leaflet-tile { transition: none; }
.leaflet-control-container .leaflet-bottom.leaflet-right { position: absolute; right: 0; bottom: 0; z-index: 800; }
.leaflet-control-attribution { padding: 0 6px; background: rgba(255, 255, 255, 0.8); color: ${theme.color("neutral-800")}; }
.leaflet-control-attribution a { color: inherit; }
`;

let isAdded = false;

export function addStyles() {
  if (isAdded) return;
  isAdded = true;
  const style = document.createElement("style");
  style.textContent = css;
  document.head.append(style);
}
