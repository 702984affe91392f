// The sizes that the user enters for a new label, in millimetres. They are remembered for the next
// new label.
#pragma once

#include "packages/framework/page/page_geometry.h"

namespace orv {

class TFormStorage;
class TzelLayoutProperties;

struct TLabelSizes : TPageGeometry {
  TLabelSizes()
      : TPageGeometry{
            .LabelWidth = 100, .PaperWidth = 102, .LabelHeight = 50, .Gap = 3, .PaperHeight = 53} {}

  int Columns = 1;
  double MarginLeft = 0;
  double MarginTop = 0;

  // Sets the paper's size to that of one label and its gaps. A single column has no gap beside it.
  void FitPaper();

  void Load(const TFormStorage& storage);
  void Save(TFormStorage& storage) const;
  void Fill(TzelLayoutProperties& layout) const;
};

}  // namespace orv
