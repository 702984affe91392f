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

  // Sets the paper size to that of a label with its gaps. With a single column, there is no
  // horizontal gap.
  void FitPaper();

  void Load(const TFormStorage& storage);
  void Save(TFormStorage& storage) const;
  void Fill(TzelLayoutProperties& layout) const;
};

}  // namespace orv
