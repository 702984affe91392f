// Creates the pages of the properties dialog, and connects those that influence each other.
#include <QTabWidget>

#include "plugins/designer/properties/barcode/barcode_page.h"
#include "plugins/designer/properties/general/general_page.h"
#include "plugins/designer/properties/general/geometry_groups.h"
#include "plugins/designer/properties/look/fill_outline_page.h"
#include "plugins/designer/properties/look/gradient_page.h"
#include "plugins/designer/properties/look/picture_page.h"
#include "plugins/designer/properties/look/shape_groups.h"
#include "plugins/designer/properties/page/tabs.h"
#include "plugins/designer/properties/shape_dialog.h"
#include "plugins/designer/properties/sources/datasource_page.h"
#include "plugins/designer/properties/text/font_tab.h"
#include "plugins/designer/properties/text/keyword_tab.h"
#include "plugins/designer/properties/text/text_page.h"

namespace orv {

void TfrmShapePropDlg::AddPages() {
  auto* const geometry = new TGeometryGroups;
  auto* const general = new TGeneralPage(*geometry);
  auto* const shapes = new TShapeGroups;
  auto* const fillAndOutline = new TFillOutlinePage(*shapes);
  auto* const font = new TFontTab;
  auto* const keywords = new TKeywordTab;
  auto* const text = new TTextPage(*font, *keywords, general->NamesForm());
  auto* const barcode = new TBarcodePage;
  auto* const picture = new TPicturePage;
  auto* const gradient = new TGradientPage;
  auto* const datasource = new TDatasourcePage;

  // The tabs have the order of TDialogPage.
  AddTab(*FTabs, *general, N_("General"));
  AddTab(*FTabs, *fillAndOutline, N_("Fill && outline"));
  AddTab(*FTabs, *text, N_("Text"));
  AddTab(*FTabs, *barcode, N_("Barcode"));
  AddTab(*FTabs, *picture, N_("Picture"));
  AddTab(*FTabs, *gradient, N_("Gradient"));
  AddTab(*FTabs, *datasource, N_("Datasource"));
  // The pages are stored in this order. Fill and outline come before the geometry, because the size
  // of a frame includes its pen. The text comes before the font, because a text with several lines
  // cannot be negative. The names come last, because the name of a date is derived from its
  // settings.
  FPages = {barcode,  fillAndOutline, geometry, text,       font,   keywords,
            gradient, picture,        shapes,   datasource, general};

  geometry->OnBaseLineMove = [font](double shift) {
    if (font->IsOpen()) font->MoveBaseLine(shift);
  };
  geometry->OnResize = [shapes](double longerSide) { shapes->Resized(longerSide); };
  geometry->OnTurn = [shapes](double further) { shapes->Turned(further); };
  fillAndOutline->OnPenColor = [keywords](TColor before, TColor now) {
    keywords->PenColorChanged(before, now);
  };
  fillAndOutline->OnFillColor = [gradient](TColor color) { gradient->FollowFillColor(color); };
  gradient->OnColorBegin = [fillAndOutline](TColor color) { fillAndOutline->SetFillColor(color); };
  datasource->OnDoubleClick = [this] { accept(); };
}

}  // namespace orv
