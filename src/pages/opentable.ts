import { toaster } from '../platform/host';
import { html, raw } from '../platform/markup';
import { expose } from '../platform/operations';
import { settings } from '../platform/settings';

declare module '../platform/operations' {
  interface Operations {
    OpenTable: typeof OpenTable;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Shows a web document as a page of its own. */
    openTheWebsiteOnNewPage(document: string): void;
  }
}

/** Lets the user book a table at a restaurant, in OpenTable's own form. */
export function OpenTable(id: string): void {
  const restaurant = encodeURIComponent(id);
  const script = `https://${settings.openTableHost}/frontdoor/default.aspx?rid=${restaurant}&restref=${restaurant}&hover=1`;
  toaster.openTheWebsiteOnNewPage(html`${raw(STYLES)}<script src="${script}"></script>`.toString());
}

/** The form is made for a corner of a website; here it has the whole screen. */
const STYLES = `<style>
html,body,body>div{width:100%!important;height:100%!important;margin:0}
[class*=OT_title i],[class*=OT_subtitle i],[class*=OT_list i],[class*=OT_day i],[class*=OT_time i],[class*=OT_party i]{float:none!important;width:100%!important;text-align:center!important}
[class*=OT_searchDate i],[class*=OT_searchTime i],[class*=OT_searchParty i]{width:80%!important}
[class*=OT_submit i],[type=submit],[type=button]{width:100%!important}
</style>`;

expose({ OpenTable });
