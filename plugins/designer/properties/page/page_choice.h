// Which page of the properties dialog is open at first.
#pragma once

#include "common/set.h"

namespace orv {

// What a caller asks for.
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

// In the order of the tabs.
enum class TDialogPage { General, BrushPen, Text, Barcode, Picture, Gradient, Datasource };

// Always one of the `visible` pages. The `active` one stays if it goes with the request and
// `keepActive` is set.
TDialogPage ChoosePage(TSDPageSelect request, TDialogPage active, bool keepActive,
                       TSet<TDialogPage> visible);

}  // namespace orv
