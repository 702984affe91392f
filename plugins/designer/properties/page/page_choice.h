// Which page of the properties dialog is open at first.
#pragma once

#include "common/set.h"

namespace orv {

// The page that a caller of the dialog requests.
enum class TSDPageSelect {
  sdpsDefault,
  sdpsGeneral,
  sdpsText,
  sdpsBarcode,
  sdpsImage,
  sdpsBrushPen,
  sdpsGradient,
  sdpsProfiles,
  sdpsVariable,
  sdpsDatabase,
  sdpsDateTime,
  sdpsCounter,
  sdpsPrompt,
  sdpsFormula
};

// The pages of the dialog, in the order of their tabs.
enum class TDialogPage { General, BrushPen, Text, Barcode, Picture, Gradient, Datasource };

// Returns one of the `visible` pages. The `active` one stays if it fits the request and
// `keepActive` is set.
TDialogPage ChoosePage(TSDPageSelect request, TDialogPage active, bool keepActive,
                       TSet<TDialogPage> visible);

}  // namespace orv
