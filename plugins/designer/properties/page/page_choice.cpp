#include "plugins/designer/properties/page/page_choice.h"

#include <algorithm>
#include <vector>

namespace orv {
namespace {

using enum TDialogPage;

// Returns the pages that fit a request, beginning with the most suitable one.
std::vector<TDialogPage> PagesOf(TSDPageSelect request) {
  using enum TSDPageSelect;
  switch (request) {
    case sdpsGeneral:
      return {General};
    case sdpsText:
      return {Text, General, BrushPen, Datasource};
    case sdpsBarcode:
      return {Barcode, General, BrushPen, Datasource};
    case sdpsImage:
      return {Picture, General, BrushPen, Datasource};
    case sdpsBrushPen:
      return {BrushPen, General, Picture, Gradient};
    case sdpsGradient:
      return {Gradient};
    case sdpsDefault:
    case sdpsProfiles:
      return {};
    default:
      return {Datasource};
  }
}

}  // namespace

TDialogPage ChoosePage(TSDPageSelect request, TDialogPage active, bool keepActive,
                       TSet<TDialogPage> visible) {
  if (request == TSDPageSelect::sdpsText && visible.Contains(Barcode))
    request = TSDPageSelect::sdpsBarcode;
  const std::vector<TDialogPage> pages = PagesOf(request);
  const bool activeStays = pages.empty() || (keepActive && std::ranges::count(pages, active) > 0);
  const TDialogPage wanted = activeStays ? active : pages.front();
  return visible.Contains(wanted) ? wanted : *visible.begin();
}

}  // namespace orv
