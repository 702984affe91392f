#include "model/document/settings/label_paper.h"

#include "model/document/settings/layout_properties.h"

namespace orv {

QSizeF PaperOf(const TzelLayoutProperties& layout, int rotation) {
  TRectF label = layout.OrientedLabel();
  GetLayoutSizeAgainstRotation(layout.LayoutOrientation(), rotation, label.Right, label.Bottom);
  const TzelLayoutGrid& grid = layout.LayoutGrid();
  const double otherColumns = std::max(grid.Columns() - 1, 0) * (label.Right + grid.ColumnsGap());
  return {layout.Margins().Left() + label.Right + otherColumns,
          layout.Margins().Top() + label.Bottom};
}

}  // namespace orv
