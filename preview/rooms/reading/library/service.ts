/** The books of the demo's library. */
import type { PathHandler } from '../../../service/handlers';
import { bookFiles, zipped } from './book';
import { arabic, english } from './story';

export const paths: Record<string, PathHandler> = {
  'books/*': (_body, world, _query, path) =>
    path.endsWith('.pdf')
      ? Buffer.from(GUIDE)
      : zipped(bookFiles(world.changes.lang === 'sa' ? arabic : english)),
};

/** The smallest document that PDF readers show: they find its objects without a table. */
const GUIDE = `%PDF-1.4
1 0 obj <</Type/Catalog/Pages 2 0 R>> endobj
2 0 obj <</Type/Pages/Kids[3 0 R]/Count 1>> endobj
3 0 obj <</Type/Page/Parent 2 0 R/MediaBox[0 0 300 420]/Contents 4 0 R
/Resources<</Font<</F<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>>>>>>> endobj
4 0 obj <<>> stream
BT /F 22 Tf 30 360 Td 28 TL (Brewing at home) Tj /F 12 Tf (Grind 15 g of coffee, as coarse as sea salt.) '
(Pour 250 g of water, just off the boil.) ' (Wait three minutes. Look out of the window.) ' ET
endstream endobj
trailer <</Root 1 0 R>>`;
